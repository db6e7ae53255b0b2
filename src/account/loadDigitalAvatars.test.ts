// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { startServer } from '#/foundation/testPage.fixture'

test('avatars that come when their user has left are dropped', async () => {
  const reply = JSON.stringify({ code: 0, data: { list: [{ id: 'a' }] } })
  // Every request gets the same avatar, so only the change of user can explain the different
  // second result.
  const server = await startServer((_, response) => response.end(reply))
  const { useUserStore } = await import('./useUserStore')
  const { loadDigitalAvatars } = await import('./loadDigitalAvatars')
  useUserStore.setState({ userState: { userId: '1' } })
  expect(await loadDigitalAvatars()).toEqual([{ id: 'a' }])

  const late = loadDigitalAvatars()
  // Runs in the same turn as the call above, so the reply can't have been handled yet when user 2
  // takes over.
  useUserStore.setState({ userState: { userId: '2' }, digitalAvatars: [] })
  expect(await late).toEqual([])
  expect(useUserStore.getState().digitalAvatars).toEqual([])
  server.close()
})
