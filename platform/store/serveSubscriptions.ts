/*
 * Draws the plan of whoever the session cookie names and lets the same page end or renew it. The
 * form posts to the path that drew it, and the answer leads back there. Without a session or a
 * running Google plan the page says so, and a post changes nothing.
 */
import type { Express } from 'express'
import type { User } from '../keeping/World'
import type { Platform } from '../Platform'
import { announcePlan } from '../users/rights'
import { findSessionUser } from '../users/sessions'
import { escapeText } from '../util/escapeText'
import { drawPage } from '../workbench/drawPage'

/** Where stores show what somebody pays for. */
export const SUBSCRIPTIONS_PATH = '/store/account/subscriptions'

const hasStorePlan = ({ plan }: User) => plan.exist && plan.channel === 'google'

/** The store's own page about running plans: there, and only there, its customers cancel. */
export function serveSubscriptions(app: Express, platform: Platform) {
  const findUser = (cookies?: string) => findSessionUser(platform.world, cookies)

  app.get(SUBSCRIPTIONS_PATH, (request, response) => {
    const user = findUser(request.header('cookie'))
    response.send(drawSubscriptions(user && hasStorePlan(user) ? user : undefined))
  })
  app.post(SUBSCRIPTIONS_PATH, (request, response) => {
    const user = findUser(request.header('cookie'))
    if (user && hasStorePlan(user)) {
      // One button serves both ways: a second press takes the cancellation back. The end date
      // stays as it was.
      user.plan = { ...user.plan, cancel: !user.plan.cancel }
      announcePlan(platform, user, 'other')
    }
    // 303 makes the browser fetch the page with GET, so reloading it doesn't flip the plan again.
    response.redirect(303, SUBSCRIPTIONS_PATH)
  })
}

function drawSubscriptions(user?: User): string {
  const { level, cancel = false, endDate = 0 } = user?.plan ?? {}
  const plan = user
    ? `<dl><dt>${escapeText(user.name)}</dt><dd>${level}</dd>
<dt>${cancel ? 'Ends' : 'Renews'}</dt><dd>${new Date(endDate).toLocaleDateString('sv')}</dd></dl>
<form class="choices" method="post"><button>${cancel ? 'Subscribe again' : 'Cancel subscription'}</button></form>`
    : '<p>Nobody who is signed in at this address has a plan from the store.</p>'
  return drawPage(
    'Subscriptions',
    `<main class="records"><a href="/platform/store">Store</a><h1>Subscriptions</h1>${plan}</main>`,
  )
}
