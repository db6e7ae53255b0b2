/*
 * Checks how stored items are merged and then graded. The table sends every list through
 * `mergeRemixItems` and then `getFilterLevel`, the order the remix code uses; the last test looks
 * at the merged items themselves.
 */
import { expect, test } from 'vitest'
import { getFilterLevel, type LeveledItem, mergeRemixItems } from './filterLevel'

/**
 * Locked, with a path and a picture, so the merge keys it by `path::imgData` and not by `id`:
 * presets 1 and 2 become one item.
 */
const preset = (id: string, imgData = 'a.jpg', more = {}): LeveledItem => {
  return { id, type: 'cnet', isLock: true, path: '/p/', imgData, ...more }
}
const prompt = (inputs: unknown[] = []) => ({ id: 'd', type: 'description', text: 'a boat', inputs })
const video = { id: 'v', type: 'videoGen' }
const group = { id: 'g', type: 'groupPhoto', path: '/p/', imgData: 'a.jpg' }

// A meta item switches merging off: the same two presets stay two parts and give 2 instead of 1.
test.each<[string, LeveledItem[], number]>([
  ['a picture', [preset('1')], 1],
  ['the same picture twice', [preset('1'), preset('2')], 1],
  ['the same picture twice, beside a meta item', [preset('1'), preset('2'), { type: 'meta' }], 2],
  ['two pictures', [preset('1'), preset('2', 'b.jpg')], 2],
  [
    'two places of a picture',
    [preset('1', 'a.jpg', { position: 1 }), preset('2', 'a.jpg', { position: 2 })],
    2,
  ],
  ['a prompt', [prompt()], 1],
  ['a prompt with a variable', [prompt(['name'])], 2],
  ['a video', [video], 1],
  ['a video with a prompt', [video, prompt()], 2],
  ['a group photo', [preset('1'), group], 3],
  ['nothing of these', [{ id: 's', type: 'style' }], 2],
])('%s', (_name, items, level) => {
  expect(getFilterLevel(mergeRemixItems(items))).toBe(level)
})

test('a group photo takes over what is known of its picture', () => {
  const items = [
    preset('1', 'a.jpg', { strength: 0.4 }),
    group,
    preset('2', 'a.jpg', { strength: 0.7 }),
    prompt(),
  ]
  // The presets join first, with the larger strength, max(0.4, 0.7). The group is spread over them
  // and has no strength of its own, so 0.7 stays.
  const whole = { ...group, isLock: true, strength: 0.7 }
  expect(mergeRemixItems(items)).toEqual([prompt(), expect.objectContaining(whole)])
})
