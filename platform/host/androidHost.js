// Stands in for the Android app around the page: the bridge, the user agent and everything that the app answers.
// Tests read what was called from `window.__host.calls` and change answers in `window.__host.answers`.
;(() => {
  const ANSWER_MS = 60
  const SHEET_MS = 600
  const COOKIE_DAYS = 400
  const MARKER = 'orvo.art.app'
  const store = window.__hostStore

  const userAgent = `Mozilla/5.0 (Linux; Android 14; Moonstone 8 Build/LN14; wv) AppleWebKit/537.36 (KHTML, like Gecko) Version/4.0 Chrome/${/Chrome\/([\d.]+)/.exec(navigator.userAgent)?.[1] ?? '130.0.0.0'} Mobile Safari/537.36 ${MARKER}`
  Object.defineProperty(Navigator.prototype, 'userAgent', { get: () => userAgent, configurable: true })

  const host = {
    calls: [],
    answers: {
      referrer: 'utm_source=h5',
      appVersion: '3.2.0',
      country: 'US',
      statusBar: 28,
      navigationBar: 16,
      areNotificationsEnabled: true,
      /** "buy", "cancel", or a text of failure. */
      purchase: 'buy',
      share: true,
      download: true,
      /** The address that signs in with Google; empty: the sign-in fails. */
      googleEmail: 'google@example.com',
    },
  }
  window.__host = host

  const later = (name, ...values) => {
    setTimeout(() => window[name]?.(...values), ANSWER_MS)
  }

  function readDeviceId() {
    const known = /(?:^|; )host_device=([^;]+)/.exec(document.cookie)?.[1]
    if (known) return decodeURIComponent(known)
    const id = `device-${crypto.getRandomValues(new Uint32Array(3)).join('')}`
    // biome-ignore lint/suspicious/noDocumentCookie: the id must be there at once, and outlive cleared storage
    document.cookie = `host_device=${id}; max-age=${COOKIE_DAYS * 86400}; path=/; samesite=lax`
    return id
  }

  function sell(callback, orderId, productId, basePlanId = '') {
    const { purchase } = host.answers
    const receipt = purchase === 'buy' ? JSON.stringify({ orderId, productId, basePlanId }) : ''
    setTimeout(() => {
      window[callback]?.(receipt, orderId, purchase === 'buy' ? '' : purchase)
      // The store tells the server as well, after a while: of a plan that changes the page sends no receipt.
      if (receipt) setTimeout(() => fetch(`/platform/orders/${orderId}/pay`, { method: 'POST' }), SHEET_MS)
    }, SHEET_MS)
  }

  /** Brings a file into the downloads, as a phone does. */
  async function save(address) {
    try {
      const reply = host.answers.download && (await fetch(address))
      if (!reply?.ok) return false
      const link = document.createElement('a')
      link.href = URL.createObjectURL(await reply.blob())
      link.download = /^data:/.test(address)
        ? 'picture.png'
        : new URL(address, location).pathname.split('/').pop()
      link.click()
      URL.revokeObjectURL(link.href)
      return true
    } catch {
      return false
    }
  }

  async function savePicture(address) {
    if (await save(address)) window.showToast?.('Build_BuildPage_AutoSaved', 'success', true)
    else window.showToast?.('Video_Download_Timeout_Toast', 'error', true)
  }

  async function signIn(way, email) {
    const reply = await fetch('/platform/sign-in', {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ way, email }),
    })
    return (await reply.json()).credential
  }

  const methods = {
    getDeviceId: success => later(success, readDeviceId()),
    getGooglePlayReferrer: answer => later(answer, host.answers.referrer),
    getGoogleAdId: answer => later(answer, '00000000-0000-4000-8000-000000000000'),
    getAppVersion: () => host.answers.appVersion,
    getDeviceBrand: () => 'Moonstone',
    getDeviceModel: () => 'Moonstone 8',
    getUserCountry: () => host.answers.country,
    getStatusBarHeight: () => host.answers.statusBar,
    getNavigationBarHeight: () => host.answers.navigationBar,
    serUniqueId: () => {},
    setUserId: () => {},
    getAppPerformanceTime: () => {
      const started = Math.round(performance.timeOrigin)
      return JSON.stringify({
        coldStartFinishTime: started,
        webViewCreateTime: started,
        loadHtmlFinishTime: started,
      })
    },
    reloadUrl: () => location.reload(),
    saveLanguagePath: () => {},
    triggerGoogleSignIn: async () => {
      const { googleEmail } = host.answers
      if (!googleEmail) return later('handleAPPGoogleSignInError', 'The sign-in was closed')
      later('handleAPPGoogleSignInCallback', await signIn('google', googleEmail))
    },
    triggerFacebookSignIn: async () => {
      later('handleFacebookLoginSuccessCallback', await signIn('facebook', 'facebook@example.com'))
    },
    triggerFetchCIdBinding: () => later('fetchCIdBinding', 'host-client', '100000'),
    trackFirebaseEvent: () => {},
    trackFaceBookEvent: () => {},
    showNotification: () => {},
    areNotificationsEnabled: () => host.answers.areNotificationsEnabled,
    openNotificationSettings: () => {
      host.answers.areNotificationsEnabled = true
    },
    setStatusBarTextColor: () => {},
    setSecureFlag: () => {},
    vibrate: pattern => navigator.vibrate?.(pattern),
    triggerShare: () => later('shareCallback', { success: host.answers.share }),
    addToWhatsAppFromUrl: () => later('trackWhatsAppEmojiResult', host.answers.share),
    downloadImage: savePicture,
    downloadBase64Image: savePicture,
    downloadVideo: async (address, name) => {
      const isSaved = await save(address)
      window.videoDownload?.callback?.(name, isSaved)
    },
    queryGooglePlayAllSubscribeInfo: () => {
      setTimeout(() => {
        window.subscriptionInfoList = store.subscriptions
      }, ANSWER_MS)
    },
    queryGooglePlayAllOneTimeProductsInfo: () => {
      setTimeout(() => {
        window.oneTimeProductInfoList = store.oneTime
      }, ANSWER_MS)
    },
    launchGoogleBillingPurchase: (orderId, _user, productId, basePlanId) => {
      sell('handleGooglePlayPaymentCallback', orderId, productId, basePlanId)
    },
    processSubscriptionChange: change => {
      const { orderId, productId, basePlanId } = JSON.parse(change)
      sell('handleGooglePlayPaymentCallback', orderId, productId, basePlanId)
    },
    launchGoogleBillingOneTimePurchase: (orderId, _user, productId) => {
      sell('handleGooglePlayOnetimePaymentCallback', orderId, productId)
    },
  }

  window.AndroidInterface = Object.fromEntries(
    Object.entries(methods).map(([name, answer]) => [
      name,
      (...values) => {
        host.calls.push({ name, values })
        return answer(...values)
      },
    ]),
  )
})()
