/*
 * Presses the real generate button against a local platform and compares two things: how many
 * tasks were started and which popups lie on the stack. The client is loaded once, after the page
 * it runs in has been opened, and is shared by all cases, so each one starts from a cleared stack
 * and counts only the tasks it adds. A moment can be given to press before the form has arrived,
 * or to leave right after the press.
 */
import { act } from 'react'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import { PopupId } from '#/foundation/popupIds'
import { renderView } from '#/foundation/renderView.fixture'

/** Enough for the local platform to answer, and what a busy machine may take. */
const ANSWER_MS = 300
/**
 * The upper limit for polling, on top of the fixed wait of ANSWER_MS that comes first.
 */
const SLOW_ANSWER_MS = 5000
/** The button brings half of the client with it. */
const LOADING_MS = 60_000

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>

/**
 * Imported at run time, because static imports would be evaluated before openClientPage has set up
 * the page.
 */
async function loadClient() {
  const { AppSessionProvider } = await import('#/domain/runs/session/useAppSession')
  const { createSessionStore } = await import('#/domain/runs/session/createSessionStore')
  const { AppGenerateButton } = await import('./AppGenerateButton')
  // Imported for its side effects alone; nothing of it is returned.
  await import('#/phone/wire')
  const popupStack = await import('#/navigation/popupStack')
  return {
    AppSessionProvider,
    createSessionStore,
    AppGenerateButton,
    popupStack,
  }
}

beforeAll(async () => {
  // Must be finished before the client is loaded. The order of these two lines is what the dynamic
  // imports are for.
  page = await openClientPage()
  client = await loadClient()
}, LOADING_MS)
afterAll(() => page.close())
beforeEach(() => {
  client.popupStack.clearStack()
  // Each press has the whole plan to itself.
  for (const task of Object.values(page.platform.world.tasks)) task.state = 10
})

type Outcome = { tasks: number; popups: string[] }
/** Of the press, or of leaving the app after it. */
type Moment = 'before the form' | 'before another screen' | 'before the answer'

/** Shows the button of an app, asks for two results and waits for what a press leads to, and for nothing more. */
async function pressForTwo(expected: Outcome, moment?: Moment) {
  const { AppSessionProvider, AppGenerateButton, popupStack } = client
  const store = client.createSessionStore()
  // Ordered before load is called, so the delay of 150 ms is in place when the request goes out.
  if (moment === 'before another screen')
    page.platform.faults.order({ path: 'publications', waitMs: ANSWER_MS / 2 })
  const loading = store.getState().load('boat7')
  // In the two early moments the load is left running, and the button is pressed while the form is
  // still on its way.
  if (moment !== 'before the form' && moment !== 'before another screen') await loading
  store.getState().setResultCount(2)
  const countTasks = () => Object.keys(page.platform.world.tasks).length
  // Tasks of earlier cases stay in the world, so the difference is what counts: 4 before and 6
  // after make 2.
  const tasksBefore = countTasks()

  const { host, leave } = await renderView(
    <AppSessionProvider reference={store}>
      <AppGenerateButton source="appDetail" />
    </AppSessionProvider>,
  )
  const readOutcome = (): Outcome => ({
    tasks: countTasks() - tasksBefore,
    popups: popupStack.usePopupStackStore.getState().stack.map(({ id }) => PopupId[id]),
  })
  await act(async () => {
    // Two results mean two requests, hence two delays. They give leave() time to take the button
    // away before the answers come.
    if (moment === 'before the answer')
      page.platform.faults.order({ path: 'images/generate', waitMs: ANSWER_MS / 2, times: 2 })
    host.querySelector('button')?.click()
    if (moment === 'before the answer') void leave()
    if (moment === 'before another screen') popupStack.openStack(PopupId.PersonalPopup)
    await loading
    // Without this wait a case that expects nothing would pass at once, before a late popup or
    // task could prove it wrong.
    await new Promise(resolve => setTimeout(resolve, ANSWER_MS))
    await vi.waitFor(() => expect(readOutcome()).toEqual(expected), SLOW_ANSWER_MS)
  })
}

// The signed-out case has to stay first: later rows sign in, and nothing between the cases signs
// out again.
test.each<[name: string, email: string | undefined, outcome: Outcome, moment?: Moment]>([
  ['nobody signed in is asked to sign in', undefined, { tasks: 0, popups: ['LoginPopup'] }],
  [
    'without a plan there is one result at a time',
    'free@example.com',
    { tasks: 0, popups: ['FullScreenSubscription'] },
  ],
  ['else two runs start, and one result opens', 'plus@example.com', { tasks: 2, popups: ['AppResult'] }],
  [
    'they wait for a form that is late',
    'plus@example.com',
    { tasks: 2, popups: ['AppResult'] },
    'before the form',
  ],
  [
    'who goes on to another screen before the form is there starts nothing',
    'plus@example.com',
    { tasks: 0, popups: ['PersonalPopup'] },
    'before another screen',
  ],
  ['who has left is not called back', 'plus@example.com', { tasks: 2, popups: [] }, 'before the answer'],
])('a press for two results: %s', async (_case, email, outcome, moment) => {
  if (email) await page.signIn(email)
  await pressForTwo(outcome, moment)
})
