import { requireLogin } from '#/account/requireLogin'
import { platform } from '#/foundation/platform/platform'
import { loadPage } from '#/navigation/history/historySync'

/** Does something for who is signed in. Whoever signs in for it on a phone goes on at the start of the client. */
export function withAccount(action: () => void): void {
  requireLogin('api_page', newcomer => {
    if (newcomer && platform.isPhone) void loadPage('/')
    else action()
  })
}
