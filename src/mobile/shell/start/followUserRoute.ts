import { useUserStore } from '#/account/useUserStore'
import { loadPage } from '#/mobile/navigation/history/loadPage'
import type { Undo } from './runSteps'

/** Another account begins on its own profile, and nobody on the first page. The first sign-in changes nothing. */
export function followUserRoute(): Undo {
  let known = useUserStore.getState().getUserId()
  return useUserStore.subscribe(state => {
    const userId = state.getUserId()
    if (userId === known) return
    const previous = known
    known = userId
    if (previous) void loadPage(userId ? `/user/${userId}` : '/')
  })
}
