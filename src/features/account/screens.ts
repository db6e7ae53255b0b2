/*
 * Adds the account screens to the app-wide `ScreenParams` by declaration merging, so it exists for
 * the type checker alone. Screens typed `object` name no parameters; `callback` and `userInfo` are
 * required, while the login options may be left out.
 */
import type { LoginReason } from '#/account/LoginReason'
import type { UserInfo } from '#/foundation/api/records/people'
import { PopupId } from '#/foundation/popupIds'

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
