import type { UserInfo } from '#/foundation/api/records'
import { loginPromptHooks } from '#/foundation/util/loginPromptHooks'
import { useLoginPopupStore } from './useLoginPopupStore'
import { useUserStore } from './useUserStore'

/** What asked for the login, as events name it; a tab asks with its key and "_click". */
export type LoginReason =
  | 'create_click'
  | 'like_click'
  | 'profile_click'
  | 'follow_button_click'
  | 'videocard_click'
  | 'postcard_click'
  | 'search_click'
  | 'upload_button_click'
  | 'custom_upload_click'
  | 'image_download_click'
  | 'post_download_click'
  | 'checkin_now'
  | 'api_page'
  | 'tourist_subscribe'
  | 'none'
  | `${string}_click`

/** Runs the action now for a signed-in user (guests are), else once after the sign-in it asks for. */
export function requireLogin(reason: LoginReason, action: (user?: UserInfo) => void): void {
  if (useUserStore.getState().getIsLogin()) {
    action()
    return
  }
  useLoginPopupStore.getState().onChangeSet({ onSuccess: action })
  openLoginWithReason(reason)
}

export function openLoginWithReason(reason: LoginReason): void {
  loginPromptHooks.mobileNotLoginWithReason(reason)
}
