/*
 * Maps the ids of the account popups to what is needed to show them on a phone: a loader, a kind
 * of container and its options. Code that opens a popup names only the id, as `LoginSheet` does
 * with `openStack`. The components are fetched by dynamic imports when their loader is called, so
 * this table can be read without loading the screens.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

export const accountPhoneViews: PhoneViews = {
  [PopupId.LoginPopup]: {
    // The modules have named exports, so each loader picks its component out of the module.
    // Renaming a component means changing its loader too.
    load: () => import('./login/LoginPopup').then(m => m.LoginPopup),
    container: 'bottomSheet',
    options: { autoHeight: true, style: { overflow: 'visible' } },
  },
  [PopupId.TermsConsentPopup]: {
    // Opened with a `callback` prop, which `LoginSheet` supplies.
    load: () => import('./login/TermsConsentPopup').then(m => m.TermsConsentPopup),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
  [PopupId.EmailAndPhoneLoginPopup]: {
    // While this id is open, `leaveLogin` keeps the pending action and `useLateArrival` leaves the
    // sheet alone.
    load: () => import('./email/EmailAndPhoneLoginPopup').then(m => m.EmailAndPhoneLoginPopup),
    container: 'fullPage',
    covers: true,
  },
  [PopupId.PersonalSettingPopup]: {
    load: () => import('./settings/PersonalSettingPopup').then(m => m.PersonalSettingPopup),
    container: 'leftDrawer',
  },
  [PopupId.LanguagePopup]: {
    load: () => import('./settings/LanguagePopup').then(m => m.LanguagePopup),
    container: 'mask',
  },
  [PopupId.OthersPopup]: {
    load: () => import('./settings/OthersPopup').then(m => m.OthersPopup),
    container: 'fullPage',
  },
  [PopupId.DeleteNoticePopup]: {
    load: () => import('./settings/DeleteNoticePopup').then(m => m.DeleteNoticePopup),
    container: 'mask',
    options: { center: true },
  },
  [PopupId.FeedbackPopup]: {
    load: () => import('./settings/FeedbackPopup').then(m => m.FeedbackPopup),
    container: 'mask',
    options: { center: true },
  },
  [PopupId.UserInfoEditPopup]: {
    load: () => import('./profile/UserInfoEditPopup').then(m => m.UserInfoEditPopup),
    container: 'fullPage',
    covers: true,
  },
  [PopupId.AccountSuspensionPopup]: {
    // The component has no control for leaving, so closing it is up to whoever opened it.
    load: () => import('./notices/AccountSuspensionPopup').then(m => m.AccountSuspensionPopup),
    container: 'fullPage',
  },
}
