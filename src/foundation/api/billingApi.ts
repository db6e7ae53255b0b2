/*
 * Sells plans and reads what belongs to them: products, the user's property, receipts, reminders
 * and limits. Two things vary between the calls: the origin under which something is sold, and the
 * `channel` header that names the payment side. A checkout gets the google channel only with the
 * app marker and without an origin of its own, while the product lists and the receipt check take
 * theirs from the caller or a fixed value.
 */
import { AppOrigin } from '#/foundation/config/AppOrigin'
import { brandConfig } from '#/foundation/config/brandConfig'
import { httpClient } from '#/foundation/net/httpClient'
import { platform } from '#/foundation/platform/platform'
import type { OrderReply, PayChannel, ProductList, UserProperty } from './records/plans'
import type { Reply } from './reply'

type WeChatMode = 'WAP' | 'WEB'

/**
 * One product at one price. The quantity is fixed at 1 by its type.
 */
type CashierOrder = {
  lineItem: { productId: string; priceId: string; quantity: 1 }
  operate?: 'upgrade'
  wechatMode?: WeChatMode
  /** The developer API sells under an origin of its own. */
  propAppOrigin?: string
  successUrl?: string
  cancelUrl?: string
}

type SubscriptionRemind = {
  email: string
  phone: string
  open: boolean
  /** 1 in China, 2 elsewhere. */
  location: 1 | 2
  isContinualSubscriptionCancel: boolean
}

type ResultLimit = { level: string; limit: number }

const CASHIER_PATH = '/api/assets/integral/v1/user/cashier'
/**
 * Cancelling patches this path, and the upgrade path is built on it, so a change here moves both.
 */
const SUBSCRIPTION_PATH = '/api/assets/integral/v1/user/subscription'
const UPGRADE_PATH = `${SUBSCRIPTION_PATH}/upgrade-immediately`

export const billingApi = {
  // Only `operate: 'upgrade'` leads to the upgrade path; without it the order goes to the cashier.
  // With `wechatMode` 'WAP' the payment fields read WAP, LPMS, DIRECT, SALE and ANDROID. With
  // 'WEB' the system type is null, and without a mode all five are null, leaving only the
  // browser's description.
  createCashierOrder({
    lineItem,
    operate,
    wechatMode,
    propAppOrigin,
    successUrl,
    cancelUrl,
  }: CashierOrder): Reply<OrderReply> {
    // An origin given by the caller turns store billing off even inside the host app, so such an
    // order carries no channel header.
    const isStoreBilling = platform.hasAppMarker && !propAppOrigin
    return httpClient.post({
      url: operate === 'upgrade' ? UPGRADE_PATH : CASHIER_PATH,
      headers: isStoreBilling ? { channel: 'google' } : undefined,
      data: {
        appOrigin: propAppOrigin ?? brandConfig.appOrigin,
        successUrl: successUrl || undefined,
        cancelUrl: cancelUrl || undefined,
        lineItem,
        productId: lineItem.productId,
        onerwayParam: {
          txnOrderMsg: describeBrowser(),
          paymentMode: wechatMode ?? null,
          productType: wechatMode ? 'LPMS' : null,
          subProductType: wechatMode ? 'DIRECT' : null,
          txnType: wechatMode ? 'SALE' : null,
          osType: wechatMode === 'WAP' ? 'ANDROID' : null,
        },
      },
    })
  },

  // Without a type the request carries no data at all, rather than an empty type.
  getUserProperty(type?: string): Reply<UserProperty> {
    return httpClient.get({
      url: '/api/resources/v1/assets/user-property',
      data: type ? { type } : undefined,
    })
  },

  // The caller names the origin here, as the brand's is not filled in. Passing false for `google`
  // asks for the onerway products instead.
  getProductList(appOrigin: string, google = true): Reply<ProductList> {
    return httpClient.get({
      url: '/api/resources/v2/product',
      headers: { channel: google ? 'google' : 'onerway' },
      data: { appOrigin },
    })
  },

  // Both the origin and the channel are fixed, so the app marker plays no part in this list.
  getApiProductList(): Reply<ProductList> {
    return httpClient.get({
      url: '/api/resources/v2/product/api',
      headers: { channel: 'onerway' },
      data: { appOrigin: AppOrigin.ORVO_API },
    })
  },

  // The channel travels as a header and not in the body. A reply that succeeds still has to be
  // read: the verdict is in `verifyResult`.
  verifyReceipt(
    receipt: string,
    channel: PayChannel = 'google',
    productType?: number,
  ): Reply<{ verifyResult: boolean }> {
    return httpClient.post({
      url: '/api/assets/third/v1/verify/receipt',
      headers: { channel },
      data: { receipt, appOrigin: brandConfig.appOrigin, productType },
    })
  },

  /** Ends a plan that was bought on the web, with the time that is paid for. */
  cancelSubscription(): Reply {
    return httpClient.patch({ url: SUBSCRIPTION_PATH, data: { operate: 'cancel' } })
  },

  /** Has the server remind the user before a plan runs out. */
  saveSubscriptionRemind(remind: SubscriptionRemind): Reply {
    return httpClient.post({ url: '/api/resources/v1/balance/remind/subscription/save', data: remind })
  },

  /** How many tasks each member type may run at once. */
  getResultConfig(): Reply<ResultLimit[]> {
    return httpClient.post({ url: '/api/resources/v1/config/result', data: { scene: 'TaskWaitLimit' } })
  },
}

/** What card issuers ask for to tell a customer from a script. */
function describeBrowser() {
  // Reads `screen` and `navigator`, so an order can only be created in a browser window. The
  // offset is in minutes and negative east of Greenwich: UTC+8 gives "-480".
  return {
    javaEnabled: false,
    colorDepth: screen.colorDepth,
    screenHeight: screen.height,
    screenWidth: screen.width,
    timeZoneOffset: String(new Date().getTimezoneOffset()),
    userAgent: navigator.userAgent,
    language: navigator.language,
  }
}
