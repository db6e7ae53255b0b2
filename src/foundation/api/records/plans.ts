// Credits, plans, purchases and rewards.

import type { Publication } from './apps'
import type { DateText, Id, Ms, Origin, Path } from './common'
import type { InvitationInfo } from './people'
import type { HistoryImage } from './tasks'

/**
 * Compare a price in credits with `effective`, not with `total`, as only the former is spendable.
 */
export type CreditBucket = {
  type: 'free' | 'paid' | 'one_time'
  original: number
  total: number
  freeze: number
  effective: number /*spendable*/
}
export type Level = 'Free' | 'Lite' | 'Basic' | 'Pro' | 'Mega' | 'Premium' | 'Standard' | 'Plus' | 'Op' // Op: one-time
/**
 * The 'Op-' values are intervals of their own: a test for 'Wk' does not match 'Op-Wk', so code
 * that treats both alike has to name both.
 */
export type BillInterval = 'Wk' | 'Mo' | 'Qr' | 'Yr' | 'Op-Wk' | 'Op-Yr' | 'Once'
export type PayChannel = 'google' | 'apple' | 'onerway'
export type BenefitType =
  | 'FREE_CREDIT_DAY'
  | 'NO_ADVERTISES'
  | 'NO_WATERMARK'
  | 'IMAGE_ENHANCEMENT'
  | 'GIVING_CREDIT'
  | 'FEATURE_APP'
  | 'CREDIT_NO_LIMITED'
/**
 * The level and the dates are required whatever `exist` says, so their presence proves no
 * subscription; read the flags for that.
 */
export type BillingInfo = {
  exist: boolean
  level: Level
  billInterval?: BillInterval
  cancel: boolean
  hasSubscribed: boolean
  hasSubscribeOnHold: boolean
  startDate: Ms
  firstStartDate: Ms
  endDate: Ms
  resetDate: Ms
  currentChannelPriceId: string
  lastChannelPriceId: string
  currentPaymentId: string
  /**
   * Two different vocabularies: `channel` holds a `PayChannel`, `channelCode` an `Origin`. Either
   * may be null, and one cannot be compared with the other.
   */
  channel: PayChannel | null
  channelCode: Origin | null
  currentHoldSubscription: { channelCode: Origin } | null
  lastExpiredSubscription: { channel: PayChannel; billInterval: BillInterval } | null
}
export type UserProperty = {
  subscribeContent: BillingInfo
  detailList: CreditBucket[]
  invitationInfo: InvitationInfo
  currentBenefits: { type: BenefitType }[]
  /**
   * Here the level is a number, unlike the named `Level` in `subscribeContent`. Null has to be
   * ruled out before the end date is read.
   */
  currentMember: { level: number /*90 limited trial*/; userMemberRecord: { endDate: Ms } } | null
}
export type Price = {
  id: Id
  productId: Id
  priceKey: string
  levelName: Level
  billInterval: BillInterval
  /**
   * In cents like `originalAmount`: 999 in "usd" is 9.99.
   */
  amount: number
  originalAmount: number // cents
  currency: string /*"usd"*/
  /**
   * Text, so "0" is truthy: a bare `if (discount)` would pass without any discount. Compare with
   * "0" or convert first.
   */
  discount: string /*"0" none*/
  channel: PayChannel
  coverImg?: Path
}
export type Product = {
  productKey: string
  /**
   * Split at the hyphens, the name gives three parts, or four when it ends in "-Once"; the
   * interval is the third part in both cases.
   */
  name: string /*API: "x-y-Mo|Yr[-Once]"*/
  count: number
  memberResp?: { benefits: { type: BenefitType; name: string }[] }
  prices: Price[]
}
export type ProductList = { countryGroupName: string /*"T3" low prices*/; products: Product[] }
export type OrderBody = {
  productId: Id
  lineItem: { productId: Id; priceId: Id; quantity: 1 }
  successUrl?: string
  cancelUrl?: string
  onerwayParam: Record<string, unknown>
}
/**
 * Only `paymentId` is sure to be there. The other fields depend on where the order was made, so
 * test each before use.
 */
export type OrderReply = {
  paymentId: string
  orderId?: string
  channelUserId?: string /*app*/
  transactionId?: string
  orderInfo?: { amount: number }
  priceInfo?: { billInterval: BillInterval } /*web*/
  redirectUrl?: string
}
export type PaymentMessage = {
  type:
    | 'subscription_create_perform'
    | 'subscription_cycle_perform'
    | 'subscription_upgrade_perform'
    | 'other'
    | 'not_subscription_perform'
  subscribeContent: BillingInfo & { paidTotalAmount: number /*cents*/; paidCurrency: string }
}
/**
 * `count` may come as text: convert it before adding, as "5" + 1 gives "51".
 */
export type RewardSetting = { type: string; open: boolean; properties: { count?: number | string } }
export type RewardLog = {
  continuousDays: number
  cycleInfos: { count: number; dayForWeek: number }[] /*7*/
  remainingDaysToFreeTrailMember: number
  totalNumber: number
}
export type RewardRecord = {
  id: Id
  type: RewardType
  value: number
  unit?: string
  resourceType?: number /*40: second icon*/
  reason?: string
  createDate: DateText
  expireDate?: DateText
  invitationInfo?: InvitationInfo
  /**
   * Nothing in this field names which form it holds. `inviteUserId` sets an invitation apart from
   * a history image.
   */
  resource?:
    | Publication
    | Omit<HistoryImage, 'path'>
    | { inviteUserId: Id; inviteUserName: string; inviteUserImage: string }
}
/**
 * The names in the trailing notes follow the order of the numbers. Some meanings occur twice:
 * check-in is 5 and 205, taken back is 207 and 209, so a test for one of these has to cover both
 * numbers.
 */
export type RewardType =
  | 0
  | 1
  | 4
  | 5
  | 9
  | 10
  | 30
  | 100
  | 101
  | 102 // register, login, desktop icon, check-in, app approved, app featured, image picked, invited, inviter, invite phase
  | 200
  | 201
  | 202
  | 203
  | 204
  | 205
  | 206
  | 207
  | 208
  | 209 // system, ph, rating, Standard, Plus, check-in, annual gift, taken back, credit pack, taken back
