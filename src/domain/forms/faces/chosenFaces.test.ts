// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { changeItem } from '../model/changeItems'
import { createFormItem } from '../model/createFormItem'
import { type FormItem, findItem } from '../model/FormItem'
import { findFace, removeGroupPhoto, toggleFace } from './chosenFaces'
import { matchFaceItems } from './matchFaceItems'

/**
 * Three faces get the boxes [0, 0, 8, 8], [10, 0, 8, 8] and [20, 0, 8, 8]. The style item is there
 * to show that other items stay.
 */
function groupOf(faceCount: number): FormItem[] {
  const maskBox = Array.from({ length: faceCount }, (_, index) => [index * 10, 0, 8, 8])
  return matchFaceItems([createFormItem('style'), { ...createFormItem('groupPhoto'), maskBox }], faceCount)
}
const maskOf = (items: FormItem[]) => findItem(items, 'groupPhoto')?.enableFaceChange

// Bit n of the mask stands for a face kept as it is: faces 0 and 1 give 1 | 2 = 3, and giving back
// face 1 leaves 3 & ~2 = 1. `toBe` on the list demands the same array, not an equal one.
test('faces are left as they are one by one, but for the last, and can be replaced again', () => {
  const two = [0, 1].reduce(toggleFace, groupOf(3))
  expect(maskOf(two)).toBe(0b011)
  expect(toggleFace(two, 2)).toBe(two)
  const again = toggleFace(two, 1)
  expect(maskOf(again)).toBe(0b001)
  expect(findFace(again, 1)).toMatchObject({ isLock: false, cnets: [{ cnetId: '27', strength: 7 }] })
})

test('a fifth face stays as it is', () => {
  const items = groupOf(5)
  // Bit 4 is set by hand, so a toggle that cleared it without adding an item would be noticed.
  const marked = changeItem(items, { id: findItem(items, 'groupPhoto')?.id ?? '', enableFaceChange: 0b10000 })
  expect(toggleFace(marked, 4)).toBe(marked)
})

test('a group photo takes its faces with it', () =>
  expect(removeGroupPhoto(groupOf(2)).map(({ type }) => type)).toEqual(['style']))
