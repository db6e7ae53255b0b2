const SIGN = '[$€£¥₩₽₹₺₫₴₦₱₲₵₡₸₮₭₼₾₿]'
const CURRENCY = `[A-Za-z]+${SIGN}|${SIGN}[A-Za-z]+|${SIGN}|[A-Za-z]{1,4}`
const AMOUNT = '[\\d.,]+'
const PRICE = new RegExp(
  `^(?:(?<before>${CURRENCY})(?<amountAfter>${AMOUNT})|(?<amountBefore>${AMOUNT})(?<after>${CURRENCY}))$`,
)

interface PriceText {
  currency: string
  /** As the store wrote it. */
  priceAmount: string
}

/** Takes a store's price text, such as "US$ 4.99", apart. */
export function parsePriceText(text = '', _decimals = 0, defaultCurrency = ''): PriceText {
  const found = PRICE.exec(text.replace(/\s/g, ''))?.groups
  if (!found) return { currency: defaultCurrency, priceAmount: '0' }
  return {
    currency: found.before ?? found.after,
    priceAmount: found.amountAfter ?? found.amountBefore,
  }
}

/** Whether a price text has a point before its decimals, not a comma. `amount` is the price as a number. */
export function decimalCommaTest(text: string, amount: number): boolean {
  const comma = text.indexOf(',')
  const point = text.indexOf('.')
  if (amount < 1000) return comma === -1
  // 25.000 for twenty-five thousand: the point parts the thousands.
  if (comma === -1) return Number.parseFloat(text.replace(/^[^\d]+/, '')) >= Math.floor(amount)
  return point === -1 || comma < point
}
