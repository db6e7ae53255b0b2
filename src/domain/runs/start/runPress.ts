import { onUserChange } from '#/account/onUserChange'
import { afterNextPurchase } from '#/ui-kit/feedback/afterNextPurchase'

/** One touch of a run button. It may ask for several results, each of them a run of its own. */
export type RunPress = { isRefused: boolean; reruns: (() => void)[] }

let latest: RunPress | undefined
let isOngoing = false
let forgetReruns = () => {}

/** The press that the calling code belongs to: everything that starts in the same moment. Ask before any `await`. */
export function currentPress(): RunPress {
  if (latest && isOngoing) return latest
  // Whoever presses again has taken the matter in hand: nothing older may start by itself any more.
  forgetReruns()
  latest = { isRefused: false, reruns: [] }
  isOngoing = true
  setTimeout(() => {
    isOngoing = false
  })
  return latest
}

/**
 * Says why a press was refused, once for all its runs. What is given as `rerun` starts by itself if the paywall that
 * opens now ends in a purchase.
 */
export function refusePress(press: RunPress, tell: () => void, rerun?: () => void): void {
  if (rerun) press.reruns.push(rerun)
  if (press.isRefused) return
  press.isRefused = true
  if (rerun && press === latest) {
    forgetReruns = afterNextPurchase(() => {
      for (const start of press.reruns.splice(0)) start()
    })
  }
  tell()
}

onUserChange(() => forgetReruns())
