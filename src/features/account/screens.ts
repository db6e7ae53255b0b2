import type { LoginReason } from '#/account/LoginReason'
import type { UserInfo } from '#/foundation/api/records/people'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.LoginPopup]: { reason?: LoginReason; isSwitchAccount?: boolean }
    [PopupId.TermsConsentPopup]: { callback: () => void }
    [PopupId.EmailAndPhoneLoginPopup]: { isSwitchAccount?: boolean }
    [PopupId.PersonalSettingPopup]: object
    [PopupId.LanguagePopup]: object
    [PopupId.OthersPopup]: object
    [PopupId.DeleteNoticePopup]: object
    [PopupId.FeedbackPopup]: object
    [PopupId.UserInfoEditPopup]: { userInfo: Partial<UserInfo> }
    [PopupId.AccountSuspensionPopup]: object
  }
}

export const accountScreens: ScreenRows = {
  [PopupId.LoginPopup]: {
    load: () => import('./login/LoginPopup').then(m => m.LoginPopup),
    container: 'bottomSheet',
    options: { autoHeight: true, style: { overflow: 'visible' } },
  },
  [PopupId.TermsConsentPopup]: {
    load: () => import('./login/TermsConsentPopup').then(m => m.TermsConsentPopup),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
  [PopupId.EmailAndPhoneLoginPopup]: {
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
    load: () => import('./notices/AccountSuspensionPopup').then(m => m.AccountSuspensionPopup),
    container: 'fullPage',
  },
}
