import type { BenefitType, Price, Product, ProductList } from '#/foundation/api/records/plans'

const CURRENCY_SYMBOLS: Record<string, string> = {
  usd: '$',
  hkd: 'HK$',
  eur: '€',
  gbp: '£',
  inr: '₹',
  idr: 'Rp',
  php: '₱',
  myr: 'RM',
  brl: 'R$',
  mxn: 'MX$',
  jpy: '¥',
  krw: '₩',
  thb: '฿',
  vnd: '₫',
  try: '₺',
  rub: '₽',
}

/** One price of one product, as the plan screens show it. */
export type PlanProduct = {
  /** Price id. */
  id: string
  productId: string
  product: string
  name: string
  level: Price['levelName']
  billInterval: Price['billInterval']
  channel: Price['channel']
  /** The store's key of the plan. */
  channelKey: string
  /** Credits that come with it. */
  count: number
  /** In cents, like `originalAmount`. */
  amount: number
  originalAmount: number
  currency: string
  price: string
  /** "0" is no discount. */
  discount: string
  /** The undiscounted price of one month. */
  originPrice?: string
  coverImage?: string
  benefits?: { type: BenefitType; name: string }[]
  description?: Partial<Record<BenefitType, string>>
}

export function formatPlanPrice(currency: string, cents: number): string {
  const symbol = CURRENCY_SYMBOLS[currency] ?? `${currency.toUpperCase()} `
  return `${symbol}${(cents / 100).toFixed(2)}`
}

export function toPlanProducts({ products }: ProductList): PlanProduct[] {
  return products.flatMap(product =>
    product.prices.map(price => ({
      ...toApiPlanProduct(product, price),
      coverImage: price.coverImg ?? '',
      description: describeBenefits(product),
    })),
  )
}

export function toApiPlanProducts({ products }: ProductList): PlanProduct[] {
  return products.flatMap(product => product.prices.map(price => toApiPlanProduct(product, price)))
}

function toApiPlanProduct(product: Product, price: Price): PlanProduct {
  return {
    id: price.id,
    productId: price.productId,
    product: product.productKey,
    name: product.name,
    level: price.levelName,
    billInterval: price.billInterval,
    channel: price.channel,
    channelKey: price.priceKey,
    count: product.count,
    amount: price.amount,
    originalAmount: price.originalAmount,
    currency: price.currency,
    price: formatPlanPrice(price.currency, price.amount),
    discount: price.discount,
    originPrice:
      price.discount === '0' ? undefined : formatPlanPrice(price.currency, price.originalAmount / 12),
    benefits: product.memberResp?.benefits,
  }
}

/** Credits have their own place on the plan, so they are no line of the description. */
function describeBenefits(product: Product): PlanProduct['description'] {
  const benefits = product.memberResp?.benefits ?? []
  return Object.fromEntries(
    benefits.filter(benefit => benefit.type !== 'GIVING_CREDIT').map(benefit => [benefit.type, benefit.name]),
  )
}
