import type { PlayPriceOption } from '#/account/model/PlayPriceOption'
import { decimalCommaTest } from '#/foundation/util/priceText'

type StorePrice = Pick<PlayPriceOption, 'priceAmount' | 'priceSize'>

const ONLY_ZEROS = /^0*$/

/** Where the decimals of a price begin, in the words of the store; -1 where there are none. */
const findMark = ({ priceAmount, priceSize }: StorePrice) =>
  priceAmount.lastIndexOf(decimalCommaTest(priceAmount, priceSize) ? '.' : ',')

/** The whole part, and the rest with its mark: nothing where the price is a round one. */
export function splitPrice(price: StorePrice): { whole: string; rest: string } {
  const { priceAmount } = price
  const at = findMark(price)
  if (at < 0) return { whole: priceAmount, rest: '' }
  const isRound = ONLY_ZEROS.test(priceAmount.slice(at + 1))
  return { whole: priceAmount.slice(0, at), rest: isRound ? '' : priceAmount.slice(at) }
}

/** Writes another amount as the store would: with its marks and as many decimals. */
export function writePriceLike(price: StorePrice, amount: number, isRounded = false): string {
  const at = findMark(price)
  const digits = isRounded || at < 0 ? 0 : price.priceAmount.length - at - 1
  const usesPoint = decimalCommaTest(price.priceAmount, price.priceSize)
  return new Intl.NumberFormat(usesPoint ? 'en-US' : 'de-DE', {
    minimumFractionDigits: digits,
    maximumFractionDigits: digits,
  }).format(amount)
}
