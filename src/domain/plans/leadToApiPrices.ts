import { AdConversions } from '#/analytics/visitor/AdConversions'
import { redirectTo } from '#/foundation/i18n/localeNavigation'

/** Who came by the campaign for the developer API is shown its prices in place of a plan. Answers whether that was so. */
export function leadToApiPrices(): boolean {
  if (!AdConversions.isApiAd()) return false
  redirectTo('/ai-image-generator-api?target=api_price')
  return true
}
