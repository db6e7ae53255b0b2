import { useUserStore } from '#/account/useUserStore'
import { loadPage } from '#/navigation/history/loadPage'
import type { Undo } from './runSteps'

const SIGNED_OUT_AT = 'signedOutAt'
/** A server that signs everybody out at once must not keep the page loading for ever. */
const CALM_MS = 10_000

function leaveAccount(): void {
  const isRepeated = Date.now() - Number(sessionStorage.getItem(SIGNED_OUT_AT)) < CALM_MS
  sessionStorage.setItem(SIGNED_OUT_AT, String(Date.now()))
  if (!isRepeated) void loadPage('/')
}

/** Another account begins on its own profile, and nobody on the first page. The first sign-in changes nothing. */
export function followUserRoute(): Undo {
  let known = useUserStore.getState().getUserId()
  return useUserStore.subscribe(state => {
    const userId = state.getUserId()
    if (userId === known) return
    const previous = known
    known = userId
    if (!previous) return
    if (userId) void loadPage(`/user/${userId}`)
    else leaveAccount()
  })
}
