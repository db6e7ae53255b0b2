import { useLoginPopupStore } from '#/account/useLoginPopupStore'
import { tracker } from '#/analytics/tracker'
import { PopupId } from '#/foundation/popupIds'
import { isPopupOpen } from '#/navigation/popupStack'

/** Of the login that was opened last: what led to it, and whether its end has been reported. */
export const loginVisit = { reason: '', isReported: false }

export function reportLoginVisit(reason = ''): void {
  tracker.visit.login_popup({ location: reason })
  Object.assign(loginVisit, { reason, isReported: false })
}

export function leaveLogin(): void {
  if (!loginVisit.isReported) {
    tracker.visit.registration_pop_up({ location: loginVisit.reason, isregister: 'close' })
  }
  // The user has turned away from signing in, and so from what they had asked for.
  if (!isPopupOpen(PopupId.EmailAndPhoneLoginPopup)) useLoginPopupStore.getState().takePendingAction()
}
