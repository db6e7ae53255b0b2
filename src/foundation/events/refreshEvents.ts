/*
 * The key shapes the method names, as in emitRefreshAndToTop and addRefreshAndToTopListener.
 */
import { createEventHub, payload } from './createEventHub'

export const refreshEvents = createEventHub({
  RefreshAndToTop: payload<{ origin: string }>(),
})
