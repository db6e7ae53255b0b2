import type { PlayPriceOption } from '#/account/model/PlayPriceOption'
import { i18n } from '#/foundation/i18n/i18n'
import { periodTexts } from './planConstants'
import { DISCOUNT_KEY_SUFFIX } from './store/priceOptions'
import { priceText } from './store/storePriceText'

/** Weekly plans whose key says so, or whose country does, have a short introductory price. */
const THREE_DAYS = /india|3lowprice/

/** What the user agrees to by buying: how long the price holds, what comes after it, and how it ends. */
export function describeRenewal(option: PlayPriceOption | undefined): string {
  if (!option) return ''
  const { key, channelKey = '', billInterval, originalAmount } = option
  const period = periodTexts()[billInterval] ?? ''
  if (!key.endsWith(DISCOUNT_KEY_SUFFIX)) {
    return i18n.get('Commercial_Pricing_Subscription_Normal_Tips', { time: period })
  }
  const terms = { price: priceText(option, originalAmount), level: period }
  return billInterval === 'Wk' && THREE_DAYS.test(channelKey)
    ? i18n.get('Commercial_Pricing_Discount_3days_Tips_Compliance', terms)
    : i18n.get('Commercial_Pricing_Discount_7days_Tips_Compliance', terms)
}
