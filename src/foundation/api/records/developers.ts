// API keys and payments of developers, and the blog.
import type { DateText, Day, Id, ShortId } from './common'

export type ApiKeyRecord = { id: Id; apiKey: string; createDate: DateText; generateNum: number }
export type PaymentDashboard = {
  currentProduct: string /*"Free", or lines*/
  currentExpireDate: DateText
  remainPoints: number
  usedPoints: number
}
/**
 * Amounts are integers in cents, so 1999 stands for 19.99; divide by 100 only when showing them.
 */
export type Payment = { paidMethod: string; paidAmount: number /*cents*/; paidUnit: string }
export type PaymentRecord = Payment & { id: Id; paidTime: DateText }
export type InvoiceData = Payment & { paidDate: string; buyer: string; description: string }
export type ApiAction = 'Form Filter' | 'Node Filter' | 'Enhance' | 'Image to video'
export type UsageStatistics = {
  creditConsumption: number
  apiRequestTimes: number
  /**
   * Two levels: one entry per day, and inside it credits and calls split by action.
   */
  statisticList: { consumeDate: Day; list: { resource: ApiAction; credit: number; times: number }[] }[]
}
export type UsageRecord = {
  value: Id
  requestDate: DateText
  /**
   * Can be empty, so test it before looking anything up by it.
   */
  shortId: ShortId | ''
  integral: number
  code: number
  action: ApiAction | ''
}
export type BalanceWarningSetting = {
  email: string
  phone: string
  /**
   * May arrive as text, and "0" is truthy where 0 is not, so convert with Number() before testing
   * or comparing.
   */
  threshold: number | string /*0: never saved*/
  open: boolean
  location: 1 | 2 /*China, elsewhere*/
}
export type BlogArticle = {
  aId: string
  urlName: string
  urlImage: string
  title: string
  category: string
  intro: string
  /**
   * Date expects milliseconds: 1700000000 passed unscaled lands in January 1970, so tell the unit
   * by size first.
   */
  updateDate: number /*s or ms*/
}
