// @vitest-environment happy-dom
import { describe, expect, it, vi } from 'vitest'
import type { CanvasNode, FlowPort } from '#/foundation/api/records/workflows'
import { logger } from '#/foundation/log/logger'
import { writeCanvas } from '../../../../platform/canvases/writeCanvas'
import type { StoredCanvas } from '../../../../platform/keeping/Catalogue'
import { templates } from '../../../../platform/world/canvases.json'
import { elementsOf, withElements } from './elements'
import { applyTemplate, exportCanvasTemplate, getCanvasSizeId } from './templates'

const empty = { canvasInfo: { size: { w: 768, h: 1024 }, drawing: {} }, input: [] as FlowPort[] }
const listElements = ({ canvasInfo: { drawing } }: ReturnType<typeof fill>) =>
  typeof drawing === 'string' ? [] : elementsOf(drawing)
/**
 * Goes through withElements, so the drawing gets its artboard as the first child, before the given
 * ones. A test below relies on that order.
 */
const fill = (children: CanvasNode[], input: FlowPort[] = []) => ({
  canvasInfo: withElements({ size: empty.canvasInfo.size, drawing: {} as CanvasNode | string }, children),
  input,
})
const text = (id: string, words: string): CanvasNode => ({
  className: 'Text',
  attrs: { id, name: 'text', text: words },
})
/**
 * Type 20 is one that readTemplate accepts. One port of another type would make it refuse the
 * whole template.
 */
const port = (id: string, more = {}): FlowPort => ({ id, type: '20', title: id, ...more })

describe('a template', () => {
  it.each(templates.map(canvas => [canvas.name, canvas as StoredCanvas] as const))(
    '%s comes as often as wanted',
    (_, stored) => {
      const content = writeCanvas(stored)
      const once = applyTemplate(fill([]), content)
      // The second round lays the same content over the result of the first, so ids would clash
      // here if applyTemplate kept them.
      const twice = once && applyTemplate(once, content)
      if (!twice) throw new Error('It cannot be applied')
      const elements = listElements(twice)
      // With the ground that it brings.
      expect(elements).toHaveLength(2 * (stored.elements.length + 1))
      const ids = elements.map(({ attrs }) => attrs.id)
      expect(new Set(ids).size).toBe(ids.length)
      const filled = elements.filter(({ attrs }) => attrs.name === 'image' || attrs.name === 'text')
      // Elements and inputs are renamed from one map, so each picture or text still finds its
      // input. The order counts, too: inputs follow their elements, the first round before the
      // second.
      expect(twice.input.map(({ id }) => id)).toEqual(filled.map(({ attrs }) => attrs.id))
      expect(exportCanvasTemplate(twice)).toMatchObject({ isComplete: true })
    },
  )

  it('renames its elements and nothing else', () => {
    const input = [port('a'), port('a_template@1')]
    // One id is the beginning of the other, and both texts contain the letter "a". Replacing ids
    // within the written JSON would spoil these; looking up whole ids in a map doesn't.
    const made = exportCanvasTemplate(fill([text('a_template@1', 'a'), text('a', 'say a')], input))
    const applied = applyTemplate(fill([]), made?.content)
    const [first, second] = applied ? listElements(applied) : []
    // An id that came from a template before gets a second marker behind the first, since the old
    // id is kept as it is.
    expect(first.attrs).toMatchObject({ text: 'a', id: expect.stringMatching(/^a_template@1_template@\d+$/) })
    expect(second.attrs).toMatchObject({ text: 'say a', id: expect.stringMatching(/^a_template@\d+$/) })
    // The inputs went in as "a" first, but the export collects them in the order of the elements,
    // so they come out the other way round.
    expect(applied?.input.map(({ id }) => id)).toEqual([first.attrs.id, second.attrs.id])
  })

  it.each([
    ['is empty', ''],
    ['holds nothing', '{"json":"{}","input":[]}'],
    ['is damaged', '{"json":"{'],
    [
      'has an input of an unknown type',
      JSON.stringify({ json: '{"children":[]}', input: [{ id: 'a', type: '40' }] }),
    ],
  ])('that %s changes nothing', (_, content) => {
    // The answer is undefined, not the old canvas, so a caller can tell that nothing was laid.
    expect(applyTemplate(fill([text('b', 'here')]), content)).toBeUndefined()
  })

  it('leaves out what other nodes give, and a white ground', () => {
    // It has a data-source, so the export drops it, and its port "c" goes with it, as ports are
    // kept just for the pictures and texts that stay.
    const link = { className: 'Group', attrs: { id: 'c', name: '3020', 'data-source': '' }, children: [] }
    const star = { className: 'VStar', attrs: { id: 's', name: 'Star' } }
    const canvas = fill([text('a', 'Hello'), link, star], [port('a'), port('c')])
    const read = (content = '') => {
      // The drawing is a JSON string within the JSON of the template, so it takes two rounds of
      // parsing.
      const { json, input } = JSON.parse(content)
      return { children: JSON.parse(json).children, input }
    }
    const made = exportCanvasTemplate(canvas)
    // The star has no port, yet that doesn't count: pictures and texts are the elements that need
    // one.
    expect(made?.isComplete).toBe(true)
    expect(read(made?.content)).toEqual({ children: [text('a', 'Hello'), star], input: [port('a')] })

    const { drawing } = canvas.canvasInfo
    if (typeof drawing === 'string' || !drawing.children) throw new Error('No drawing')
    const [artboard, ...others] = drawing.children
    const red = { ...artboard, attrs: { ...artboard.attrs, fill: '#f00' } }
    const painted = {
      ...canvas,
      canvasInfo: { ...canvas.canvasInfo, drawing: { ...drawing, children: [red, ...others] } },
    }
    const [ground] = read(exportCanvasTemplate(painted)?.content).children
    expect(ground.attrs).toMatchObject({ fill: '#f00', listening: true })
    // Without ports the text "a" is one filled element with no input kept, 0 of 1, so the template
    // isn't complete.
    expect(exportCanvasTemplate({ ...canvas, input: [] })?.isComplete).toBe(false)
  })

  it('names the size of its canvas', () => {
    const report = vi.spyOn(logger, 'error').mockReturnValue()
    expect(getCanvasSizeId({ w: 768, h: 1024 })).toBe(2)
    expect(report).not.toHaveBeenCalled()
    // No canvas size matches 10 × 10, so the answer falls back to 1 and an error is logged. The
    // spy keeps that out of the output.
    expect(getCanvasSizeId({ w: 10, h: 10 })).toBe(1)
    expect(report).toHaveBeenCalled()
  })
})
