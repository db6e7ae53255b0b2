import { useSyncExternalStore } from 'react'
import { LogCategory, logger } from '#/foundation/log/logger'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'
import { currentUser } from '#/foundation/state/currentUser'

const ANSWER_LIMIT_MS = 1500
const CHECK_EVERY_MS = 200

const ASK = {
  subscriptionInfoList: 'queryGooglePlayAllSubscribeInfo',
  oneTimeProductInfoList: 'queryGooglePlayAllOneTimeProductsInfo',
} as const
type StoreList = keyof typeof ASK

/** The host answers by setting the list on the page. Without a connection it may not, so ask again when it matters. */
function askForList(list: StoreList): void {
  if (!platform.isInApp || window[list]) return
  hostBridge[ASK[list]]?.()
  setTimeout(() => {
    if (window[list]) return
    logger.error(LogCategory.PAYMENT, `The store has not sent its ${list}`, { userId: currentUser.id })
  }, ANSWER_LIMIT_MS)
}

export const queryPlaySubscriptions = (): void => askForList('subscriptionInfoList')
export const queryPlayOneTimeProducts = (): void => askForList('oneTimeProductInfoList')

/** The host says nothing when it sets a list. */
const watchFor = (list: StoreList) => (onChange: () => void) => {
  if (!platform.isInApp || window[list]) return () => {}
  const timer = setInterval(() => {
    if (!window[list]) return
    clearInterval(timer)
    onChange()
  }, CHECK_EVERY_MS)
  return () => clearInterval(timer)
}
const watchSubscriptions = watchFor('subscriptionInfoList')
const watchOneTimeProducts = watchFor('oneTimeProductInfoList')

/** Draws the view anew when the prices arrive. */
export const usePlaySubscriptions = () =>
  useSyncExternalStore(watchSubscriptions, () => window.subscriptionInfoList)
export const usePlayOneTimeProducts = () =>
  useSyncExternalStore(watchOneTimeProducts, () => window.oneTimeProductInfoList)
