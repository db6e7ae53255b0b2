/*
 * Checks that drawings survive reading, changing and writing. The stored canvases of the test
 * world go through readDrawing, the functions for elements and writeDrawing, and must come out as
 * the same text, while small drawings made here cover unreadable texts, repeated ids and missing
 * artboards.
 */
import { describe, expect, it } from 'vitest'
import { writeCanvas } from '../../../../platform/canvases/writeCanvas'
import type { StoredCanvas } from '../../../../platform/keeping/Catalogue'
import { apps } from '../../../../platform/world/apps.json'
import { templates } from '../../../../platform/world/canvases.json'
import { artboardOf, elementsOf, paintArtboard, resizeCanvas, withElements } from './elements'
import { readDrawing, writeDrawing } from './readDrawing'

const size = { w: 768, h: 1024 }
/**
 * Pairs of a name for the test's title and the stored text, from the templates and from those
 * nodes of apps that hold a canvas.
 */
const stored = [
  ...templates.map(canvas => [canvas.name, JSON.parse(writeCanvas(canvas as StoredCanvas)).json] as const),
  ...apps.flatMap(({ name, node }) =>
    (node?.vertexes ?? []).flatMap(vertex =>
      'canvasInfo' in vertex && vertex.canvasInfo ? [[name, vertex.canvasInfo.canvasJson] as const] : [],
    ),
  ),
]

describe('a drawing', () => {
  it.each(stored)('%s is written as it was read', (_, text) => {
    const drawing = readDrawing(text)
    expect(writeDrawing(drawing)).toBe(text)
    // Fails the test if the text was unreadable, and narrows the type for what follows.
    if (typeof drawing === 'string') throw new Error('It cannot be read')
    const elements = elementsOf(drawing)
    // One child less than stored, as the artboard is not among the elements. This expects each
    // stored canvas to have one.
    expect(elements).toHaveLength(JSON.parse(text).children.length - 1)
    expect(writeDrawing(withElements({ size, drawing }, elements).drawing)).toBe(text)
  })

  it.each(['', 'null', '[]', '{"children":5}', '{"children":[{"className":"Rect"}]}'])(
    'stays as it is if it is "%s"',
    text => {
      const drawing = readDrawing(text)
      // Even a request for no elements at all must leave the unreadable text alone.
      expect(withElements({ size, drawing }, []).drawing).toBe(text)
      expect(writeDrawing(drawing)).toBe(text)
    },
  )

  it('has an id for each shape, and is written as it was until it changes', () => {
    // Without a name it counts as a shape, so its repeated id may be replaced. The first of the
    // three keeps its id, by which the artboard is found.
    const ground = { className: 'Rect', attrs: { id: 'Vindral:background:rect' } }
    const text = JSON.stringify({ className: 'Layer', attrs: {}, children: [ground, ground, ground] })
    const drawing = readDrawing(text)
    if (typeof drawing === 'string') throw new Error('It cannot be read')
    expect(new Set(drawing.children?.map(({ attrs }) => attrs.id)).size).toBe(3)
    expect(artboardOf(drawing)).toEqual(ground)
    // The new ids alone are no change worth writing.
    expect(writeDrawing(drawing)).toBe(text)
  })

  it('begins with an artboard, and loses nothing where there is none', () => {
    const star = { className: 'VStar', attrs: { id: 'star' } }
    const { drawing } = withElements({ size, drawing: readDrawing('{}') }, [star])
    expect(drawing).toMatchObject({
      className: 'Layer',
      children: [{ attrs: { name: 'Vindral:background:rect', width: 768, height: 1024 } }, star],
    })
    // A layer that has a class name but no artboard is taken as it is: its first child is an
    // element and must not be cut off as the ground.
    const bare = { className: 'Layer', attrs: {}, children: [star] }
    expect(elementsOf(bare)).toEqual([star])
    expect(withElements({ size, drawing: bare }, [star, star]).drawing).toEqual({
      ...bare,
      children: [star, star],
    })
  })
  it.each([
    ['an empty canvas', {}, 0],
    [
      'one without a ground',
      { className: 'Layer', attrs: {}, children: [{ className: 'VStar', attrs: { x: 900 } }] },
      1,
    ],
    [
      'one with a ground',
      withElements({ size, drawing: {} }, [{ className: 'VStar', attrs: { x: 900 } }]).drawing,
      1,
    ],
  ])('%s gets another colour and size, and keeps what lies on it', (_, drawing, count) => {
    // Painting comes first and adds an artboard where there is none, so resizing has one to
    // change.
    const painted = resizeCanvas(paintArtboard({ size, drawing }, '#f00'), { w: 1024, h: 576 })
    expect(painted.size).toEqual({ w: 1024, h: 576 })
    if (typeof painted.drawing === 'string') throw new Error('No drawing')
    expect(artboardOf(painted.drawing)?.attrs).toMatchObject({ fill: '#f00', x: 0, width: 1024, height: 576 })
    // The star's x of 900 is outside the old width of 768 and stays as it is.
    expect(elementsOf(painted.drawing).map(({ attrs }) => attrs.x)).toEqual(Array(count).fill(900))
  })
})
