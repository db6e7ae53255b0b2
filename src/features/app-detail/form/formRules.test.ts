// @vitest-environment happy-dom
import { describe, expect, it } from 'vitest'
import type { FormItem, FormItemType } from '#/domain/forms/model/FormItem'
import { findMissingIds } from '#/domain/forms/model/findMissingIds'
import { cropRectOf, fillFrame, moveView, WHOLE_VIEW } from '#/domain/forms/run/crop/cropView'
import { findNextFace } from '#/domain/forms/run/groupPhoto/findNextFace'
import { isSimpleForm } from './sheet/isSimpleForm'

/**
 * The cast lets a test give just the fields that its rule reads; the compiler does not check that
 * the item is complete.
 */
const item = (type: FormItemType, id: string, fields: object = {}) => ({ id, type, ...fields }) as FormItem
/**
 * Empty unless a picture is given, and never uploading, so that `imgData` alone tells whether it
 * is filled.
 */
const photo = (id: string, imgData = '', fields: object = {}) =>
  item('cnet', id, { imgData, isUploading: false, refIds: [], ...fields })
/**
 * The input's id comes from the item's: 'c' holds the input 'c1'.
 */
const text = (id: string, userValue = '') =>
  item('description', id, { inputs: [{ id: `${id}1`, userValue }] })

// Without the second argument, one filled photo is enough for loose photos, so 'b' is not missed
// beside a filled 'a'. Photos with a `position` are faces, and there each one has to be filled.
describe('findMissingIds', () => {
  it.each([
    ['nothing where one photo and one text are filled', [photo('a', 'x'), photo('b'), text('c', 'y')], []],
    ['all photos where none is filled', [photo('a'), photo('b'), text('c', 'y')], ['a', 'b']],
    ['each empty face', [photo('a', 'x', { position: 0 }), photo('b', '', { position: 1 })], ['b']],
    ['an avatar that is not chosen', [item('digital', 'd', { avatarInfo: {} })], ['d']],
  ])('names %s', (_, items, missing) => {
    expect(findMissingIds(items)).toEqual(missing)
  })

  // The same two photos as in the first case above, but with the flag for a workflow the empty 'b'
  // is named.
  it('names every empty input of a workflow', () => {
    expect(findMissingIds([photo('a', 'x'), photo('b')], true)).toEqual(['b'])
  })
})

describe('isSimpleForm', () => {
  it.each([
    ['photos and texts', ['cnet', 'description', 'size'], true],
    ['two avatars', ['digital', 'digital', 'style'], true],
    ['word art and an avatar', ['wordArt', 'digital'], false],
  ] as const)('%s: %s', (_, types, isSimple) => {
    // The place serves as the id, so that two avatars in one form do not share one.
    expect(isSimpleForm(types.map((type, place) => item(type, `${place}`)))).toBe(isSimple)
  })

  it.each([true, false])('a group photo whose lock is %s', isLock => {
    expect(isSimpleForm([item('groupPhoto', 'g', { isLock })])).toBe(isLock)
  })
})

it('goes on to the next empty face, past fixed ones and around the end', () => {
  // One photo for each picture, with its place as id and position. The face at place 1 is locked
  // in every call.
  const faces = (...pictures: string[]) =>
    pictures.map((imgData, position) => photo(`${position}`, imgData, { position, isLock: position === 1 }))
  // Place 1 is empty too, but locked, so the search from 0 ends at 2.
  expect(findNextFace(faces('x', '', ''), '0')?.id).toBe('2')
  // Nothing comes after 2, so the search starts over at 0.
  expect(findNextFace(faces('', '', 'x'), '2')?.id).toBe('0')
  // The one empty face is the locked one, so there is nowhere to go.
  expect(findNextFace(faces('x', '', 'x'), '2')).toBeUndefined()
})

describe('the crop of a photo', () => {
  const picture = { width: 1000, height: 2000 }
  const frame = { width: 100, height: 100 }

  it('shows as much as fits, and its middle', () => {
    // A rectangle is x, y, width and height in picture pixels. The frame is square, so the largest
    // cut is 1000 by 1000; of the 2000 in height 1000 are left over, and half of that lies above:
    // y is 500.
    expect(cropRectOf(WHOLE_VIEW, picture, frame)).toEqual([0, 500, 1000, 1000])
  })

  it('never leaves the picture, wherever it is dragged', () => {
    // The full width is already in view, so the drag to the side does nothing and x stays 0.
    // Upwards the cut stops at 2000 - 1000 = 1000, the lower end of the picture.
    expect(cropRectOf(moveView(WHOLE_VIEW, 500, -500, picture, frame), picture, frame)).toEqual([
      0, 1000, 1000, 1000,
    ])
    // Zoom 2 halves the side of the cut, from 1000 to 500, and the view comes to rest in the top
    // left corner.
    const corner = fillFrame({ zoom: 2, x: 0, y: 0 }, picture, frame)
    expect(cropRectOf(corner, picture, frame)).toEqual([0, 0, 500, 500])
  })
})
