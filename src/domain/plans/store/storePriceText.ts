import type { PlayPriceOption } from '#/account/model/PlayPriceOption'
import { decimalCommaTest } from '#/foundation/util/priceText'

type StorePrice = Pick<PlayPriceOption, 'priceAmount' | 'priceSize'>

const ONLY_ZEROS = /^[0٠]*$/
const ARABIC_DIGIT = /[٠-٩]/

/** The mark before the decimals, and a language that writes numbers alike. */
function readManner({ priceAmount, priceSize }: StorePrice): [mark: string, language: string] {
  if (ARABIC_DIGIT.test(priceAmount)) return ['٫', 'ar-EG']
  return decimalCommaTest(priceAmount, priceSize) ? ['.', 'en-US'] : [',', 'de-DE']
}

/** The whole part, and the rest with its mark: nothing where the price is a round one. */
export function splitPrice(price: StorePrice): { whole: string; rest: string } {
  const { priceAmount } = price
  const at = priceAmount.lastIndexOf(readManner(price)[0])
  if (at < 0) return { whole: priceAmount, rest: '' }
  const isRound = ONLY_ZEROS.test(priceAmount.slice(at + 1))
  return { whole: priceAmount.slice(0, at), rest: isRound ? '' : priceAmount.slice(at) }
}

/** Writes another amount as the store would: with its digits and marks, and as many decimals. */
export function writePriceLike(price: StorePrice, amount: number, isRounded = false): string {
  const [mark, language] = readManner(price)
  const at = price.priceAmount.lastIndexOf(mark)
  const digits = isRounded || at < 0 ? 0 : price.priceAmount.length - at - 1
  return new Intl.NumberFormat(language, {
    minimumFractionDigits: digits,
    maximumFractionDigits: digits,
  }).format(amount)
}

/** A price with its currency, in the order of the store; of another amount, if there is one. */
export function priceText(
  { around, priceAmount }: Pick<PlayPriceOption, 'around' | 'priceAmount'>,
  amount = priceAmount,
): string {
  return around.join(amount)
}
