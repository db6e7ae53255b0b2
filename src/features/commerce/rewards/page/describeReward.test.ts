// @vitest-environment happy-dom
import { beforeAll, expect, test } from 'vitest'
import type { RewardRecord } from '#/foundation/api/records/plans'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../../translations/en-US.json'
import { describeReward } from './describeReward'

// The titles below are compared with real English texts, so the translations have to be loaded
// first. Changing those texts in the file breaks these rows.
beforeAll(() => i18n.init('en-US', english))

/**
 * Shaped like the resource of an invitation, whose field names differ from those of the UserBrief
 * that comes out.
 */
const friend = { inviteUserId: '7', inviteUserName: 'Casey', inviteUserImage: '-' }

test.each<[Partial<RewardRecord>, sign: string, title: string]>([
  [{ type: 5 }, '+', 'Daily check-in'],
  [{ type: 5, reason: 'New user bonus' }, '+', 'Welcome gift'],
  [{ type: 200, reason: 'Sorry for the slow Tuesday' }, '+', 'Sorry for the slow Tuesday'],
  [{ type: 208 }, '+', 'Pack of 30 credits'],
  [{ type: 209 }, '−', 'Pack of 30 credits'],
  [{ type: 101, resource: friend }, '+', 'Friend invited\u00a0- Casey'],
  [{ type: 100, resource: friend }, '+', 'Welcome gift'],
  // The app or the friend may be gone, and the server may know more kinds than we do.
  [{ type: 10 }, '+', 'We featured your app'],
  [{ type: 101 }, '+', 'Friend invited'],
  [{ type: 999 as never }, '+', 'A gift from us'],
])('%j reads %s %s', (reward, sign, title) => {
  // The row is spread last and overrides the defaults. The value of 30 stays and turns up in "Pack
  // of 30 credits".
  const view = describeReward({ id: '1', type: 0, value: 30, createDate: '2026-01-01 08:00:00', ...reward })
  expect([view.sign, view.title]).toEqual([sign, title])
  // Even an unknown kind has to come with a picture.
  expect(view.picture).not.toBe('')
})
