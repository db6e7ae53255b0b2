/*
 * Feeds hand-made server rows to the readers and checks the flags that come out. The builders for
 * rows copy the expressions that the queries send, since the readers recognise a row by its exact
 * text.
 */
import { expect, test } from 'vitest'
import type { BehaviorRow } from '#/foundation/api/records/people'
import { type BehaviorFlags, isRemixNews, readBehavior } from './behaviorFlags'

/**
 * Empty despite its type: reads of a flag give undefined, which counts as not seen.
 */
const nothingSeen = {} as BehaviorFlags
const runs = (totalValue: number): BehaviorRow => ({ action: 'generate_success', properties: {}, totalValue })
const notice = (totalValue?: number): BehaviorRow => ({
  action: 'creator_announcement_click',
  properties: { expr: '1 == click_behaviour' },
  totalValue,
})
const read = (scene: string, totalValue: number): BehaviorRow => ({
  action: 'is_read',
  properties: { expr: `'${scene}'.equals(scene)` },
  totalValue,
})

// Three runs are the threshold. A notice row without a total is no news, as only a reported zero
// means unopened; without a row of runs the remix flag stays absent.
test.each([
  [[runs(3), notice(0)], true, true],
  [[runs(3), notice(1)], true, false],
  [[runs(3), notice()], true, false],
  [[runs(2), notice(0)], false, false],
  [[notice(0)], undefined, false],
])('%j: may remix %s, which is news %s', (rows, mayRemix, isNews) => {
  expect(readBehavior(rows, nothingSeen).remixEnable).toBe(mayRemix)
  expect(isRemixNews(rows)).toBe(isNews)
})

test('what was seen on this device stays seen, other flags follow the server', () => {
  // Both flags start as seen and both rows say zero, but only the skip button is a device flag, so
  // only it survives.
  const current = { ...nothingSeen, skipButtonClickIsRead: true, cutoutNewIsRead: true }
  const rows = [read('skip_button_click', 0), read('cutout_new', 0), read('gen_video_new', 2)]
  expect(readBehavior(rows, current)).toMatchObject({
    skipButtonClickIsRead: true,
    cutoutNewIsRead: false,
    genVideoNewIsRead: true,
  })
})

test('the like guide counts under both of its names', () => {
  // The zero comes first here, and the second name still raises the shared flag.
  const rows = [read('likes_guide_bubble', 0), read('like_guide_bubble', 1)]
  expect(readBehavior(rows, nothingSeen).likesGuideBubbleIsRead).toBe(true)
})

test('publications are counted by filter level, and in all', () => {
  const published = (expr: string | undefined, totalValue: number): BehaviorRow => ({
    action: 'app_publish_success',
    properties: expr ? { expr } : {},
    totalValue,
  })
  // The row without an expression is the overall count; it is taken as sent, not added up from the
  // levels.
  const rows = [published('3 == filter_level', 1), published('1 == filter_level', 4), published(undefined, 5)]
  expect(readBehavior(rows, nothingSeen)).toMatchObject({ level3Count: 1, level1Count: 4, allCount: 5 })
})
