/*
 * Tells the phone how to load and frame each offer. The two paywall sheets come up from the bottom
 * on a dark ground, and the three dialogs are centred on a mask.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

/** Before its content is there, too. */
const DARK = { background: 'var(--night-1)' }

/** What is offered to who comes back, stays or leaves without a plan. */
export const offerPhoneViews: PhoneViews = {
  [PopupId.OldUserPayGuide]: {
    // The dynamic import fetches the offer's code only when it is called for. The components are
    // named exports, so `then` has to pick the right one out of the module.
    load: () => import('./ReturningUserOffer').then(m => m.ReturningUserOffer),
    container: 'bottomSheet',
    options: { autoHeight: true, style: DARK },
    statusBar: 'light',
  },
  [PopupId.UpgradeToAnnualPopup]: {
    load: () => import('./AnnualOffer').then(m => m.AnnualOffer),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false, style: DARK },
    statusBar: 'light',
  },
  [PopupId.LeaveRetentionPopup]: {
    load: () => import('./LeaveRetentionOffer').then(m => m.LeaveRetentionOffer),
    container: 'mask',
    options: { center: true },
    statusBar: 'light',
  },
  [PopupId.PaidRetentionPopup]: {
    load: () => import('./PaidRetentionOffer').then(m => m.PaidRetentionOffer),
    container: 'mask',
    options: { center: true },
    statusBar: 'light',
  },
  [PopupId.RenewSubscribePopup]: {
    // Unlike the other two dialogs, this one sets `disableMaskClose`.
    load: () => import('./RenewalOffer').then(m => m.RenewalOffer),
    container: 'mask',
    options: { center: true, disableMaskClose: true },
    statusBar: 'light',
  },
}
