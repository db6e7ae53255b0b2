/*
 * Fills `PolicyPage` with the privacy policy, under the id that its way back refers to.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { PolicyPage } from './PolicyPage'

export function PrivacyPolicy() {
  const title = i18n.get('SupportPolicy_PrivacyPolicy_Link')
  return <PolicyPage popupId={PopupId.PrivacyPolicy} title={title} document="privacy-policy" />
}
