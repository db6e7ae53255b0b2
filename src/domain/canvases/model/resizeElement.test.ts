/*
 * Checks that resizing turns scales into sizes and keeps to least sizes, and that pictures, new
 * shapes and strokes get the attributes expected of them. Each case of the first table names an
 * element, the handle that is pulled, the size asked for and the size that must come out.
 */
import { expect, it } from 'vitest'
import { resizeElement } from './resizeElement'
import { createShape } from './shapes'
import { strokeStyleAttrs, strokeStyleOf } from './strokes'

const canvas = { w: 768, h: 1024 }
/**
 * The scale of 1.5 is there to be undone: after resizing, both scales must be 1.
 */
const box = { width: 100, height: 100, scaleX: 1.5, scaleY: 1.5 }
const star = createShape('Star', canvas)
const text = (size = {}) => ({ className: 'Text', attrs: { name: 'text', fontSize: 60, ...size } })
/**
 * It has no font size, so its least width shows the default: 12, where the text with a font size
 * of 60 stops at 60.
 */
const unnamed = { className: 'Text', attrs: { name: 'text', ...box } }
/**
 * A link is a group of a ground and a text, which must both end up with the size of the group.
 */
const link = {
  className: 'Group',
  attrs: { name: '3010', ...box },
  children: [{ className: 'Rect', attrs: box }, text(box)],
}

// A handle on a side changes one measure: the star pulled to 150 by 300 at its right stays 100
// high. A corner changes both, though a height of 8 becomes 20.
it.each([
  ['a shape by its corner', star, 'top-left', [150, 8], { width: 150, height: 20 }],
  ['a shape by its side', star, 'middle-right', [150, 300], { width: 150, height: 100 }],
  ['a text by its side', text(box), 'middle-left', [20, 300], { width: 60, height: 100 }],
  ['a text of the usual size by its side', unnamed, 'middle-left', [5, 300], { width: 12, height: 100 }],
  [
    'a text without a width by its lower edge',
    text(),
    'bottom-center',
    [240, 90],
    { width: 240, height: 90 },
  ],
  ['a link by its side', link, 'top-center', [300, 30], { width: 100, height: 60 }],
  ['a link by its corner', link, 'bottom-right', [300, 30], { width: 300, height: 30 }],
])('%s gets another size, not a scale', (_, element, handle, [width, height], size) => {
  const { attrs, children = [] } = resizeElement(element, handle, { width, height })
  expect(attrs).toMatchObject({ ...size, scaleX: 1, scaleY: 1 })
  for (const child of children) expect(child.attrs).toMatchObject(size)
})

it.each([
  ['fit', { fillPatternScaleX: 1.5, fillPatternScaleY: 1.5, fillPatternX: 0, fillPatternY: 75 }],
  ['fill', { fillPatternScaleX: 3, fillPatternScaleY: 3, fillPatternX: -150, fillPatternY: 0 }],
])('a picture goes on to %s its box', (mode, pattern) => {
  // The height of 9 is ignored at a side handle, so the box becomes 300 by 300. For a picture of
  // 200 by 100, "fit" takes the smaller scale, 1.5, and leaves 75 above it; "fill" takes 3 and
  // lets 150 stick out on the left.
  const picture = { className: 'Rect', attrs: { name: 'image', mode, width: 100, height: 300 } }
  const resized = resizeElement(
    picture,
    'middle-right',
    { width: 300, height: 9 },
    { width: 200, height: 100 },
  )
  expect(resized.attrs).toMatchObject({ width: 300, height: 300, ...pattern })
})

it('a new shape lies in the middle, or where it was dropped', () => {
  // The middle of the canvas less half of the star's 100: 768 / 2 - 50 = 334 and 1024 / 2 - 50 =
  // 462.
  expect(star).toMatchObject({ className: 'VStar', attrs: { name: 'Star', count: 5, x: 334, y: 462 } })
  expect(createShape('Hexagon', canvas, { x: 5, y: 6 }).attrs).toMatchObject({ count: 6, x: 5, y: 6 })
})

it('strokes are told by what they look like', () => {
  const styles = ['solid', 'dashed', 'dotted', 'none'] as const
  for (const style of styles) expect(strokeStyleOf(strokeStyleAttrs(style, 4))).toBe(style)
  expect(strokeStyleAttrs('dashed', 4).dash).toEqual([8, 4])
  expect(strokeStyleAttrs('dotted', 4).dash).toEqual([0, 7])
  // Laid over a dashed stroke, "none" must win whatever is left of the dashes.
  expect(strokeStyleOf({ ...strokeStyleAttrs('dashed', 4), ...strokeStyleAttrs('none', 4) })).toBe('none')
})
