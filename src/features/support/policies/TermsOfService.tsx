/*
 * Shows the terms of service through DocumentPage, whose address joins the brand's route with
 * `/privacy-terms`, under a translated title.
 */
import { DocumentPage } from '#/features/support/DocumentPage'
import { brandConfig } from '#/foundation/config/brandConfig'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'

export function TermsOfService() {
  return (
    <DocumentPage
      popupId={PopupId.TermsOfService}
      title={i18n.get('SupportPolicy_ServicesTerm_Link')}
      src={`${brandConfig.brandRoute}/privacy-terms`}
    />
  )
}
