/*
 * Covers the requests behind a developer's keys, payments, usage and credit warnings. A month's
 * usage is read as totals with `getUsage` and call by call with `getCalls`. An export takes two
 * steps: `checkExport` first, then `exportCalls`. The order matters because the second answers a
 * file in either case, so a refusal is easier to read from the first.
 */
import { httpClient } from '#/foundation/net/httpClient'
import { path } from './path'
import type { Id } from './records/common'
import type {
  ApiKeyRecord,
  BalanceWarningSetting,
  InvoiceData,
  PaymentDashboard,
  PaymentRecord,
  UsageRecord,
  UsageStatistics,
} from './records/developers'
import type { PageReply, Reply } from './reply'

/**
 * `deleteKey` writes this path out in full, so the two have to change together.
 */
const KEYS = '/api/user/v1/api_key'
const PAYMENT = '/api/user/v1/payment'
/**
 * The monthly totals use a v2 address of their own and do not follow this one.
 */
const USAGE = '/api/user/v1/usage/information'

export const API_KEY_LIMIT_CODE = 110200

export type ContactRequest = {
  name: string
  email: string
  apiType: string
  apiCallsPerMonth: string
  feedback: string
}

/** What developers have on the platform: keys, payments and what their programs used. Months are written "YYYY-MM". */
export const developerApi = {
  getKeys: (): Reply<ApiKeyRecord[]> => httpClient.get({ url: KEYS }),
  createKey: (): Reply<ApiKeyRecord> => httpClient.post({ url: KEYS }),
  deleteKey: (id: Id): Reply => httpClient.del({ url: path`/api/user/v1/api_key/${id}` }),

  getDashboard: (): Reply<PaymentDashboard> => httpClient.get({ url: `${PAYMENT}/dashboard` }),
  /** Both ends are written "YYYY-MM-DD HH:mm:ss". */
  getPayments: (startDate: string, endDate: string): Reply<{ paymentRecordList?: PaymentRecord[] }> =>
    httpClient.post({ url: `${PAYMENT}/records`, data: { startDate, endDate, channel: 'onerway' } }),
  // The invoice is read with a post, as its id travels in the body.
  getInvoice: (id: Id): Reply<InvoiceData> => httpClient.post({ url: `${PAYMENT}/invoice`, data: { id } }),

  getUsage: (consumeDate: string): Reply<UsageStatistics> =>
    httpClient.post({ url: '/api/user/v2/usage/information/credit-statistics', data: { consumeDate } }),
  // No default is filled in here: the caller has to give both the cursor and the page size.
  getCalls: (query: { consumeDate: string; lastValue: string; pageSize: number }): PageReply<UsageRecord> =>
    httpClient.post({ url: `${USAGE}/credit-list`, data: query }),
  /** Code 0: a list may be exported now. */
  checkExport: (): Reply => httpClient.post({ url: `${USAGE}/export/check` }),

  /** Answers the file itself, or the refusal as a file of JSON. */
  exportCalls: (consumeDate: string, fileName: string): Promise<Blob> =>
    httpClient.post({
      url: `${USAGE}/export`,
      data: { consumeDate, fileName },
      config: { responseType: 'blob' },
    }) as Promise<unknown> as Promise<Blob>,

  // The user's id is part of the address here, whereas `saveBalanceWarning` sends the whole
  // setting as its body.
  getBalanceWarning: (userId: Id): Reply<BalanceWarningSetting> =>
    httpClient.get({ url: path`/api/resources/v1/balance/remind/credit/${userId}/detail` }),
  saveBalanceWarning: (setting: BalanceWarningSetting): Reply =>
    httpClient.post({ url: '/api/resources/v1/balance/remind/credit/save', data: setting }),

  contact: (request: ContactRequest): Reply =>
    httpClient.post({ url: '/api/assets/integral/v1/user/contactUs', data: request }),
}
