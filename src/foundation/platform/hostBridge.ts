/** What the Android app around the page offers. Records travel as JSON text; an older host lacks some methods. */
export type AndroidInterface = {
  getDeviceId(successGlobal: string, failureGlobal?: string): void
  getGooglePlayReferrer(answerGlobal: string): void
  getGoogleAdId(answerGlobal: string): void
  getAppVersion(): string
  getDeviceBrand(): string
  getDeviceModel(): string
  getUserCountry(): string
  getStatusBarHeight(): number
  getNavigationBarHeight(): number
  /** Never called: its presence says that the host serves the brand's own static files. */
  supportNewDomain(): void
  serUniqueId(uniqueId: string): void
  setUserId(userId: string): void
  getAppPerformanceTime(): string
  reloadUrl(): void
  saveLanguagePath(path: string): void
  triggerGoogleSignIn(): void
  triggerFacebookSignIn(): void
  triggerFetchCIdBinding(): void
  trackFirebaseEvent(name: string, parameters: string): void
  trackFaceBookEvent(name: string, parameters?: string): void
  showNotification(notification: string): void
  areNotificationsEnabled(): boolean
  openNotificationSettings(): void
  setStatusBarTextColor(isDark: boolean): void
  setSecureFlag(isSecure: boolean): void
  vibrate(pattern: number | number[]): void
  triggerShare(target: string, url: string, image: string): void
  addToWhatsAppFromUrl(imageUrl: string): void
  downloadImage(url: string): void
  downloadBase64Image(image: string): void
  downloadVideo(url: string, fileName: string): void
  queryGooglePlayAllSubscribeInfo(): void
  queryGooglePlayAllOneTimeProductsInfo(): void
  launchGoogleBillingPurchase(
    orderId: string,
    channelUserId: string,
    productId: string,
    basePlanId: string,
    openFreeTrial: string,
    useHighestPrice: boolean,
  ): void
  processSubscriptionChange(change: string): void
  launchGoogleBillingOneTimePurchase(orderId: string, channelUserId: string, productId: string): void
}

/** The receipt is empty when nothing was paid; `info` then says why. */
export type StoreAnswer = [receipt: string, orderId: string, info: string]

type HostToastKind = 'success' | 'error' | 'warning' | 'info'

/** Page globals that the host calls. The index page defines some that do nothing; features replace them. */
type HostCallbacks = {
  handleAPPGoogleSignInCallback(authCode: string): void
  handleAPPGoogleSignInError(message: string): void
  handleFacebookLoginSuccessCallback(accessToken: string): void
  handleGooglePlayPaymentCallback(...answer: StoreAnswer): void
  handleGooglePlayOnetimePaymentCallback(...answer: StoreAnswer): void
  handleScreenshot(): void
  handleImageDownLoadEventTrack(appId: string, pictureId: string): void
  setDeviceId(deviceId: string): void
  setDeviceIdFailed(reason: string): void
  setGooglePlayReferrer(referrer: string): void
  asyncSetGooglePlayReferrer(referrer: string): void
  setGoogleAdId(adId: string): void
  fetchCIdBinding(clientId: string, appOrigin: string): void
  shareCallback(result: { success: boolean }): void
  trackWhatsAppEmojiResult(isSuccess: boolean): void
  videoDownload: { callback(downloadId: string, isSuccess: boolean): void }
  showToast(text: string, kind: HostToastKind, isKey: boolean): void
  setActivityEndDate(date: string): void
  setPublicEndDate(date: string): void
}

/** A product of the host's store. */
export type PlayOneTimeProductInfo = {
  productId: string
  /** As the store writes it, such as "HK$38.00". */
  price: string
  priceSize: number
}
/** One price of a plan. A plan with an introductory price has two of them. */
export type PlaySubscriptionInfo = PlayOneTimeProductInfo & { basePlanId: string }

/** What the store sells, set by the host after it was asked. */
type HostProductLists = {
  subscriptionInfoList: PlaySubscriptionInfo[]
  oneTimeProductInfoList: PlayOneTimeProductInfo[]
}

declare global {
  interface Window extends Partial<HostCallbacks>, Partial<HostProductLists> {
    AndroidInterface?: Partial<AndroidInterface>
    /** What the store answered before the code that listens to it had loaded: what was sold, then the answer. */
    earlyStoreAnswers?: [sold: 'plan' | 'pack', ...answer: StoreAnswer][]
  }
}

/**
 * The bridge to the Android host. Outside it, and on an older one, methods are missing:
 * `hostBridge.vibrate?.(10)`.
 */
export const hostBridge: Readonly<Partial<AndroidInterface>> = new Proxy(
  {},
  {
    get(_, name: string) {
      const bridge = window.AndroidInterface as Record<string, unknown> | undefined
      if (typeof bridge?.[name] !== 'function') return undefined
      // The host refuses calls that do not come through its own object.
      return (...values: unknown[]) => (bridge[name] as (...values: unknown[]) => unknown)(...values)
    },
  },
)

/** Takes milliseconds, or a list of times on and off. Does nothing on devices that cannot. */
export function vibrate(pattern: number | number[]): void {
  navigator.vibrate?.(pattern)
  hostBridge.vibrate?.(pattern)
}
