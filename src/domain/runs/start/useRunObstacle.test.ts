// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { type CreditsState, useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import type { Publication } from '#/foundation/api/records/apps'
import { renderHook } from '#/foundation/renderView.fixture'
import { useRunObstacle } from './useRunObstacle'

const ME = '1810000000000000001'
/**
 * The hook is asked about a cost of 5, so 5 is just enough and 4 is one short.
 */
const credits = (effective: number) =>
  ({ type: 'free', original: 0, total: 0, freeze: 0, effective }) as CreditsState['freeCredit']

// Rows overlap on purpose: the members' app has also used up its free runs and lacks credits,
// which pins the order of the answers. For its maker the membership check falls away and the
// missing credits show.
test.each<[string, Partial<Publication>, Partial<CreditsState>, string | undefined]>([
  ['can be paid', {}, { freeCredit: credits(5) }, undefined],
  ['costs more than there is', {}, { freeCredit: credits(4) }, 'credits'],
  ['was run as often as it is free', { generateTotal: 3 }, { freeCredit: credits(4) }, 'freeRuns'],
  ['is for members', { vipTag: 1, generateTotal: 3 }, { freeCredit: credits(4) }, 'members'],
  [
    'is for members, and for its maker',
    { vipTag: 1, user: { userId: ME } as Publication['user'] },
    {},
    'credits',
  ],
  ['belongs to somebody of whom nothing is known yet', { vipTag: 1 }, { isKnown: false }, undefined],
])('an app that %s', async (_, app, owned, obstacle) => {
  // The store outlives a row, so it is emptied first. The row's own values are spread last and can
  // turn isKnown off again.
  useCreditsStore.getState().reset()
  useCreditsStore.setState({ isKnown: true, ...owned })
  useUserStore.setState(({ userState }) => ({ userState: { ...userState, userId: ME } }))
  const { read } = await renderHook(() => useRunObstacle({ id: '1', ...app } as Publication, 5))
  expect(read()).toBe(obstacle)
})
