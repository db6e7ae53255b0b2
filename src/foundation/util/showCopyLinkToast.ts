import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from './Toast'

/** Tells that a link is in the clipboard now. */
export function showCopyLinkToast(): void {
  Toast.success(i18n.get('Business_Share_Copy_Toast'))
}
