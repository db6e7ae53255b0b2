/*
 * Shows the privacy policy by giving DocumentPage a popup id, a translated title and an address
 * built under the brand's route.
 */
import { DocumentPage } from '#/features/support/DocumentPage'
import { brandConfig } from '#/foundation/config/brandConfig'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'

export function PrivacyPolicy() {
  return (
    <DocumentPage
      popupId={PopupId.PrivacyPolicy}
      title={i18n.get('SupportPolicy_PrivacyPolicy_Link')}
      src={`${brandConfig.brandRoute}/privacy-policy`}
    />
  )
}
