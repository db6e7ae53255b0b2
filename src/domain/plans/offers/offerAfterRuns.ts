/*
 * Counts each user's successful runs per day and opens the plans at the fifth, if paywallTurns
 * allows it. Each success event starts a timer, and the count, the decision and the popup all
 * happen when it fires. Counts live in encrypted local storage, so they survive a reload.
 */
import { useCreditsStore } from '#/account/useCreditsStore'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { mayOfferUnasked, noteUnaskedOffer } from '#/domain/plans/paywallTurns'
import { openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import type { UserId } from '#/foundation/api/records/common'
import { taskStateEmitter } from '#/foundation/events/taskEvents'
import { currentUser } from '#/foundation/state/currentUser'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { DateTime } from '#/foundation/util/DateTime'

/** The result is looked at first. */
const DELAY_MS = 3000
const OFFERED_AT_RUN = 5
const PAUSE_MS = 120_000

interface RunCount {
  generateTimes: number
  /** Paywalls that this has opened today. */
  showTimes: number
  lastShowTime: number
}
/** Only today's are kept. */
type RunCounts = Record<string, Record<UserId, RunCount>>

const NOTHING_YET: RunCount = { generateTimes: 0, showTimes: 0, lastShowTime: 0 }

function countRun(): void {
  const { enhanceImage, noWatermark } = useCreditsStore.getState().userBenefits
  const { id } = currentUser
  // With both benefits, or without a user, runs aren't even counted.
  if (!id || (enhanceImage && noWatermark)) return

  const day = DateTime.getDataString()
  const counts = encryptedLocalStorage.getItem<RunCounts>(STORAGE_KEYS.S_P)?.[day] ?? {}
  const { generateTimes, showTimes, lastShowTime } = counts[id] ?? NOTHING_YET
  // generateTimes doesn't include this run yet: at the fifth it reads 4, and 4 >= 5 - 1 holds. If
  // an offer isn't allowed just then, the next run tries again, as showTimes is still 0.
  const isTime =
    showTimes < 1 &&
    Date.now() - lastShowTime >= PAUSE_MS &&
    generateTimes >= OFFERED_AT_RUN - 1 &&
    mayOfferUnasked()
  const count = isTime
    ? { generateTimes, showTimes: showTimes + 1, lastShowTime: Date.now() }
    : { generateTimes, showTimes, lastShowTime }
  // Writing today's key alone drops the earlier days, while the spread keeps the other users of
  // today.
  encryptedLocalStorage.setItem(STORAGE_KEYS.S_P, {
    [day]: { ...counts, [id]: { ...count, generateTimes: generateTimes + 1 } },
  })
  if (!isTime) return
  noteUnaskedOffer()
  openPurchasePopup(PaymentLocation.secondGeneration)
}

/** Who makes a lot without a plan is shown the plans, once a day. Returns the undo. */
export const offerAfterRuns = (): (() => void) =>
  taskStateEmitter.on('turn_success', task => {
    // The undo stops listening, but a timer that is already running still counts its run.
    if (!(task as { preference?: boolean }).preference) setTimeout(countRun, DELAY_MS)
  })
