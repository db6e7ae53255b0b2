/*
 * Fills `PolicyPage` with the terms of service, whose document is named `privacy-terms`.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { PolicyPage } from './PolicyPage'

export function TermsOfService() {
  const title = i18n.get('SupportPolicy_ServicesTerm_Link')
  return <PolicyPage popupId={PopupId.TermsOfService} title={title} document="privacy-terms" />
}
