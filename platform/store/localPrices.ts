import type { Id } from '#/foundation/api/records/common'

interface Country {
  /** As accounts name it, where the client has something for this country only. */
  id?: Id
  locale: string
  currency: string
  /** Of one US dollar. */
  rate: number
  hasCents?: boolean
}

/** Where the store can stand: each writes its prices in another way. */
export const COUNTRIES: Record<string, Country> = {
  US: { locale: 'en-US', currency: 'USD', rate: 1, hasCents: true },
  DE: { locale: 'de-DE', currency: 'EUR', rate: 0.95, hasCents: true },
  PL: { locale: 'pl-PL', currency: 'PLN', rate: 4, hasCents: true },
  IN: { id: '1821486038686658562', locale: 'en-IN', currency: 'INR', rate: 80, hasCents: true },
  ID: { id: '1821485970348863490', locale: 'id-ID', currency: 'IDR', rate: 16_000 },
  PH: { id: '1821486144869658625', locale: 'en-PH', currency: 'PHP', rate: 56, hasCents: true },
  JP: { locale: 'ja-JP', currency: 'JPY', rate: 150 },
  BR: { locale: 'pt-BR', currency: 'BRL', rate: 5, hasCents: true },
  SA: { locale: 'ar-SA-u-nu-arab', currency: 'SAR', rate: 3.75, hasCents: true },
}

interface StorePrice {
  price: string
  priceSize: number
}
/** A price of a product. A plan may have a second, introductory one, which holds for its first days or first period. */
export type StoreOffer = { productId: string; basePlanId?: string; days?: number } & StorePrice

/** Stores round their prices up: to 99 cents, or to a coin that people carry. */
function roundUp(price: number, hasCents = false): number {
  if (price === 0) return 0
  if (hasCents) return Math.max(1, Math.ceil(price)) - 0.01
  const coin = 10 ** Math.max(0, Math.floor(Math.log10(price)) - 1)
  return Math.ceil(price / coin) * coin
}

/** A price in dollars, as the store of a country asks for it. */
export function toLocalPrice(dollars: number, country: string): StorePrice {
  const { locale, currency, rate, hasCents } = COUNTRIES[country] ?? COUNTRIES.US
  const priceSize = rate === 1 ? dollars : Number(roundUp(dollars * rate, hasCents).toFixed(2))
  const digits = hasCents ? 2 : 0
  const format = new Intl.NumberFormat(locale, {
    style: 'currency',
    currency,
    minimumFractionDigits: digits,
    maximumFractionDigits: digits,
  })
  return { price: format.format(priceSize), priceSize }
}
