// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { findActivePage } from './pageTree'

// The store reads the address while its module is evaluated. Without a reset, later cases would
// get the store of the first one; for the same reason the address is set before each import.
beforeEach(() => void vi.resetModules())

// The last two addresses have no path to match: their query parameters alone lead to the feed.
it.each([
  ['/', 'Home_Page'],
  ['/home', 'Home_Page'],
  ['/explore', 'Explore_Page'],
  ['/ja/explore?labelId=3', 'Explore_Page'],
  ['/?labelId=3', 'Explore_Page'],
  ['/?topAppId=boat7', 'Explore_Page'],
])('%s opens %s', async (address, page) => {
  window.history.replaceState(null, '', address)
  const { usePageTreeStore } = await import('./usePageTreeStore')
  expect(findActivePage(usePageTreeStore.getState().groups, 'Home')).toBe(page)
})

// Turning chats on sends a user at the topics back to the first tab. Only `/chat-message` keeps
// the place, which then holds the chats.
it.each([
  ['/tag', 'Home_Page'],
  ['/isInternal?target=Home$Inspired', 'Home_Page'],
  ['/chat-message', 'Message_New_Page'],
])('where chats take the place of the community, %s opens %s', async (address, page) => {
  window.history.replaceState(null, '', address)
  const { usePageTreeStore } = await import('./usePageTreeStore')
  usePageTreeStore.getState().updateHomeChildren({ isShowChatbot: true, hiddenStudio: false })
  expect(findActivePage(usePageTreeStore.getState().groups, 'Home')).toBe(page)
})

it('announces the page of a tab once that is open', async () => {
  window.history.replaceState(null, '', '/')
  const { usePageTreeStore, pageSwitchEmitter } = await import('./usePageTreeStore')
  const open = vi.fn()
  pageSwitchEmitter.on('Follow_Page', open)
  const { setActivePage } = usePageTreeStore.getState()
  // `mountPage` announces in a timeout. This one is queued after it, so the announcement has run
  // when the wait ends; without the wait, the check for silence would prove nothing.
  const aTurn = () => new Promise(resolve => setTimeout(resolve))
  setActivePage('Discover', 'Follow_Page')
  await aTurn()
  expect(open).not.toHaveBeenCalled()
  // `Follow_Page` was already chosen inside `Discover`, but is seen only now that `Home` opens
  // that group.
  setActivePage('Home', 'Discover')
  await aTurn()
  expect(open).toHaveBeenCalledOnce()
})
