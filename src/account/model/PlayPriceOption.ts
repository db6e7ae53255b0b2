import type { BillInterval } from '#/foundation/api/records/plans'

/** One price at which the host's store sells a plan or a pack of credits. */
export interface PlayPriceOption {
  /** The base plan, marked where this is its introductory price; for packs the store's product. */
  key: string
  /** The store's key of the plan. Packs have none. */
  channelKey?: string
  currency: string
  /** What the store writes before and after the number. */
  around: [before: string, after: string]
  /** As the store writes it. This is what people pay, so show it rather than `priceSize`. */
  priceAmount: string
  priceSize: number
  hasFreeTrial: boolean
  /** What the plan costs after the introductory price. */
  originalPrice: number
  /** The same, as the store writes it. */
  originalAmount: string
  hasDiscount: boolean
  discountPercentage: number
  billInterval: BillInterval
  /** Per day. */
  averagePrice: string
}
