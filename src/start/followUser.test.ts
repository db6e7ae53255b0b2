// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { getIsOtherUser } from '#/account/greenContentRules'
import { useUserStore } from '#/account/useUserStore'
import { restrictOtherUser } from './followUser'

// Hoisted above the imports, so that the id is there before any module can read it.
vi.hoisted(() => vi.stubEnv('VITE_OTHER_USER_ID', '7'))

it('shows one account only what is safe for all', () => {
  restrictOtherUser()
  // User 6 comes first because restrictOtherUser sets the type for 7 and has no step that takes it
  // back.
  const isRestricted = ['6', '7'].map(userId => {
    useUserStore.setState({ userState: { userId } })
    return getIsOtherUser()
  })
  expect(isRestricted).toEqual([false, true])
})
