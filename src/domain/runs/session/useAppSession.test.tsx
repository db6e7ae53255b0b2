/*
 * Checks `useAppSession` against a signed-in page, with several apps open at the same time. Each
 * app gets its own store and its own rendered screen, which hands out the session of its latest
 * render. The tests then run, fill in or reload one of them and look at whether the others stay as
 * they were.
 */
import { act } from 'react'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import { renderView } from '#/foundation/renderView.fixture'
import type { AppSession } from './AppSession'

const PATIENCE = { timeout: 15_000, interval: 200 }

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>

async function loadClient() {
  const { createSessionStore } = await import('./createSessionStore')
  return { createSessionStore, ...(await import('./useAppSession')) }
}

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
  await page.signIn('plus@example.com')
})
afterAll(() => page.close())

/** A view of the screen hands its session on. */
const Screen = ({ onSession }: { onSession: (session: AppSession) => void }) => {
  // Called on each render, so the receiver holds the session that was rendered last.
  onSession(client.useAppSession())
  return null
}

/** An app on a screen of its own. */
async function open(shortId: string) {
  const { AppSessionProvider, createSessionStore } = client
  const store = createSessionStore()
  await store.getState().load(shortId)
  let latest: AppSession | undefined
  const keep = (session: AppSession) => {
    latest = session
  }
  await renderView(
    <AppSessionProvider reference={store}>
      <Screen onSession={keep} />
    </AppSessionProvider>,
  )
  const read = () => latest as AppSession
  // Fetches earlier results first, so that the tests have a list to compare with.
  await act(() => read().loadMoreResults())
  // A function and not the session itself: each render makes a new session object, and one read
  // earlier would keep showing old results.
  return read
}

test('of two apps side by side, each has its own answers, runs and results', async () => {
  const [boat, felt] = [await open('boat7'), await open('felt3')]
  const [before, others] = [boat().results.items, felt().results.items]
  // The first app can run as it is, while the second still lacks an answer in its form.
  expect([boat().obstacle, felt().obstacle]).toEqual([undefined, 'form'])

  const answer = await act(() => boat().run())
  await act(async () => {
    // The new result arrives through the task store some time after the run was accepted, so the
    // list is awaited inside `act`.
    await vi.waitFor(() => expect(boat().results.items).toHaveLength(before.length + 1), PATIENCE)
  })
  // Results of the task store stand before the earlier ones, so the new run comes first.
  expect(boat().results.items[0].traceId).toBe(answer.task)
  expect((await act(() => felt().run())).refused?.reason).toBe('form')
  expect(felt().results.items).toEqual(others)
})

test('an app that is open twice is filled in twice; a third screen begins with what was entered last', async () => {
  const [one, other] = [await open('boat7'), await open('boat7')]
  const [item] = one().form.getState().formNode
  if (item.type !== 'description') throw new Error('The app asks for a text')
  const fill = (session: AppSession, userValue: string) =>
    session.form
      .getState()
      .changeFormNode({ id: item.id, inputs: item.inputs.map(input => ({ ...input, userValue })) })
  // The whole first item as text, so the entered words are found wherever they stand in it.
  const words = (session: AppSession) => JSON.stringify(session.form.getState().formNode[0])
  await act(async () => fill(one(), 'a green whale'))
  const store = other().form as ReturnType<typeof client.createSessionStore>
  // Loading the same app again must not bring in what was entered on the other screen.
  await act(() => store.getState().load('boat7'))
  expect(words(other())).not.toContain('whale')
  expect(words((await open('boat7'))())).toContain('a green whale')
})
