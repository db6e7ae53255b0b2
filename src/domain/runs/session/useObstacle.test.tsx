// @vitest-environment happy-dom
import { act } from 'react'
import { expect, test } from 'vitest'
import { type CreditsState, useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { openingApp } from '#/domain/apps/model/openingApps.fixture'
import type { Publication } from '#/foundation/api/records/apps'
import { renderView } from '#/foundation/renderView.fixture'
import { readTasks } from '../model/readTasks'
import { useTaskStore } from '../tasks/useTaskStore'
import { createSessionStore } from './createSessionStore'
import { AppSessionProvider, useObstacle } from './useAppSession'

const ME = '1810000000000000001'
/**
 * Only the effective amount differs between the tests; the other amounts stay zero.
 */
const credits = (effective: number) =>
  ({ type: 'free', original: 0, total: 0, freeze: 0, effective }) as CreditsState['freeCredit']
const rich = { freeCredit: credits(100) }

const Obstacle = () => useObstacle() ?? 'none'

/** An app that costs 40 credits and asks for a photo, as its screen and its button look at it. */
async function show(app: Partial<Publication>, userId = ME) {
  // The user store outlives a test, so the id is set for each screen, and the rest of the user's
  // state is kept.
  useUserStore.setState(({ userState }) => ({ userState: { ...userState, userId } }))
  const session = createSessionStore({ app: { ...openingApp('hous9'), ...app } })
  const { host } = await renderView(
    <AppSessionProvider reference={session}>
      <Obstacle />
    </AppSessionProvider>,
  )
  // Reads the text at the time of the call, so one screen can be asked again after each change.
  return { session, read: () => host.textContent }
}

// Each row gives a title, changes to the app, what the user owns and the expected obstacle. The
// app costs 40, so 39 credits fall just short. Where several things are missing, the row shows
// which comes first: `credits` is named before the free runs, the membership and the photo.
test.each<[string, Partial<Publication>, Partial<CreditsState>, string]>([
  ['can be paid still wants its photo', {}, rich, 'form'],
  ['costs more than there is', {}, { freeCredit: credits(39) }, 'credits'],
  ['was run as often as it is free', { generateTotal: 3 }, rich, 'freeRuns'],
  ['is for members', { vipTag: 1 }, rich, 'members'],
  [
    'is for members, and for its maker',
    { vipTag: 1, user: { userId: ME } as Publication['user'] },
    rich,
    'form',
  ],
  ['lacks everything names what the press will', { vipTag: 1, generateTotal: 3 }, {}, 'credits'],
  ['belongs to somebody of whom nothing is known yet', { vipTag: 1 }, { isKnown: false }, 'form'],
])('an app that %s', async (_, app, owned, obstacle) => {
  // The credits store is shared, so without the reset a row would begin with the credits of the
  // row before.
  useCreditsStore.getState().reset()
  // The row is spread last, so that it can take back `isKnown`.
  useCreditsStore.setState({ isKnown: true, ...owned })
  expect((await show(app)).read()).toBe(obstacle)
})

// The photo stays missing throughout, so `form` is what remains whenever nothing stronger stands
// in the way. Each step changes one store and expects the rendered reason to follow without a new
// `show`.
test('what is bought, chosen or runs elsewhere is seen at once', async () => {
  useCreditsStore.getState().reset()
  useCreditsStore.setState({ isKnown: true, freeCredit: credits(0) })
  const { session, read } = await show({})
  expect(read()).toBe('credits')
  await act(async () => useCreditsStore.setState(rich))
  expect(read()).toBe('form')
  await act(async () => session.getState().setResultCount(2))
  expect(read()).toBe('resultCount')
  // Back to one result first, so that the next reason comes from the tasks alone.
  await act(async () => session.getState().setResultCount(1))
  await act(async () => useTaskStore.getState().updateNewTasks(readTasks([{ id: '1', state: 30 }])))
  expect(read()).toBe('openTasks')
})

// The photo is missing here as well, yet `login` is the reason that is named.
test('who is not signed in is told so first', async () => {
  expect((await show({}, '')).read()).toBe('login')
})
