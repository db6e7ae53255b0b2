/*
 * Shows the FAQ in the shared document frame, at the path that fits the user's language.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { PopupId } from '#/foundation/popupIds'
import { DocumentPage } from './DocumentPage'

export function FAQPopup() {
  return <DocumentPage popupId={PopupId.FAQPopup} title={i18n.get('FAQ_Title')} src={localizePath('/faq')} />
}
