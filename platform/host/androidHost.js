// Stands in for the Android app around the page: the bridge, the user agent and everything that the app answers.
// Tests read what was called from `window.__host.calls` and change answers in `window.__host.answers`.
;(() => {
  const ANSWER_MS = 60
  const COOKIE_DAYS = 400
  const MARKER = 'orvo.art.app'
  const APP_NAMES = { Whatsapp: 'WhatsApp', Tiktok: 'TikTok', More: 'Another app' }

  // The Chrome version is that of the real browser, with a fixed one where none can be read. The
  // marker at the end sets the app apart from an ordinary web view.
  const userAgent = `Mozilla/5.0 (Linux; Android 14; Moonstone 8 Build/LN14; wv) AppleWebKit/537.36 (KHTML, like Gecko) Version/4.0 Chrome/${/Chrome\/([\d.]+)/.exec(navigator.userAgent)?.[1] ?? '130.0.0.0'} Mobile Safari/537.36 ${MARKER}`
  // `navigator.userAgent` cannot be assigned, so the getter on the prototype is replaced.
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
      /** How the store answers, if not as the store's own page says: see `StoreManners`. */
      purchase: undefined,
      purchaseSeconds: undefined,
      /** Whether another app took what was shared. */
      share: 'ask',
      download: true,
      /** The address that signs in with Google; empty: the sign-in fails. */
      googleEmail: 'google@example.com',
    },
  }
  window.__host = host

  // The callback is looked up by its name only when the time is up, so the page may set it after
  // the call. A name without a function is passed over.
  const later = (name, ...values) => {
    setTimeout(() => window[name]?.(...values), ANSWER_MS)
  }

  function readDeviceId() {
    const known = /(?:^|; )host_device=([^;]+)/.exec(document.cookie)?.[1]
    if (known) return decodeURIComponent(known)
    // Three random 32-bit numbers, written one after the other as decimals. The cookie keeps them,
    // so the next call finds the same id.
    const id = `device-${crypto.getRandomValues(new Uint32Array(3)).join('')}`
    // biome-ignore lint/suspicious/noDocumentCookie: the id must be there at once, and outlive cleared storage
    document.cookie = `host_device=${id}; max-age=${COOKIE_DAYS * 86400}; path=/; samesite=lax`
    return id
  }

  /** The store answers before the call returns: the app beside the page would not wait either. */
  function askStore(path, body) {
    // `false` makes the request synchronous: the page stands still until the store has answered. A
    // failed connection or a reply that is not JSON throws, which `startSale` turns into an answer
    // for the page.
    const request = new XMLHttpRequest()
    request.open('POST', `/platform/store/${path}`, false)
    request.setRequestHeader('Content-Type', 'application/json')
    request.send(JSON.stringify(body ?? {}))
    return JSON.parse(request.responseText)
  }

  const answerPurchase = (sold, ...answer) =>
    window[sold === 'plan' ? 'handleGooglePlayPaymentCallback' : 'handleGooglePlayOnetimePaymentCallback']?.(
      ...answer,
    )

  // The values are what `sell` reads: an empty string means paid, `pending` means paid later, and
  // any other is passed to the page as the reason why nothing was sold.
  const showStore = offer =>
    window.__showHostSheet({
      label: 'Store',
      note: 'The store on this machine. No money moves.',
      ...offer,
      answers: {
        Pay: '',
        Close: 'cancel',
        'Pay in cash, later': 'pending',
        'Card declined': 'Card declined',
        'Already owned': 'already owned',
      },
    })

  // Takes one purchase from the quote to the callback. The store's manners say how it ends unless
  // the test has set an answer, and only `ask` opens the sheet.
  async function sell(sold, wish) {
    const { asked, full, name, manners } = askStore('quotes', wish)
    // The defaults stand in for `undefined` alone, so an empty string set by a test is kept and
    // counts as paid.
    const { purchase = manners.purchase, purchaseSeconds = manners.purchaseSeconds } = host.answers
    const { orderId } = wish
    const follows =
      asked.price === full.price ? 'It renews at this price.' : `Later it renews at ${full.price}.`
    const terms = sold === 'plan' ? follows : 'You pay once.'
    const answer =
      purchase === 'ask' ? await showStore({ title: name, strong: asked.price, text: terms }) : purchase
    // The purchase is not recorded and the page hears nothing, as if the store had never answered.
    if (answer === 'silent') return
    const isPending = answer === 'pending'
    const isPaid = answer === '' || answer === 'buy'
    // A pending purchase is recorded too, but its receipt is held back: the page first gets an
    // empty receipt with the reason `pending`.
    const { receipt } = isPaid || isPending ? askStore('purchases', { ...wish, isPending }) : {}
    const tell = () => answerPurchase(sold, isPaid ? receipt : '', orderId, isPaid ? '' : answer)
    // The delay is only for answers set beforehand. Where somebody has used the sheet, the page
    // hears at once.
    if (purchase !== 'ask' && purchaseSeconds) setTimeout(tell, purchaseSeconds * 1000)
    else tell()
    if (!isPending) return
    // A pending purchase calls back a second time, now with the receipt and no reason, once the
    // store has completed it.
    setTimeout(() => {
      askStore(`purchases/${orderId}/complete`)
      answerPurchase(sold, receipt, orderId, '')
    }, manners.pendingSeconds * 1000)
  }

  const startSale = (sold, wish) =>
    void sell(sold, wish).catch(() => answerPurchase(sold, '', wish.orderId, 'The store is out of reach'))

  /** Nothing without a connection. */
  const readStore = path =>
    fetch(`/platform/store/${path}`)
      .then(reply => reply.json())
      .catch(() => undefined)

  /** What was paid, but never shown to the server, comes again when the app starts. */
  async function remindOfPurchases() {
    const purchases = await readStore('purchases')
    for (const { sold, receipt, orderId } of purchases ?? []) answerPurchase(sold, receipt, orderId, '')
  }
  // By then the deferred scripts of the page have run and can have set the callbacks that are
  // called here.
  addEventListener('DOMContentLoaded', remindOfPurchases)

  // The page is not called back: it finds the products in a global list. Without a connection the
  // list stays as it was.
  async function publishProducts(list, name) {
    const products = await readStore('products')
    if (products) window[list] = products[name]
  }

  /** Brings a file into the downloads, as a phone does. */
  async function save(address) {
    try {
      // A download switched off by the test gives `false` here and ends like a failed request.
      const reply = host.answers.download && (await fetch(address))
      if (!reply?.ok) return false
      const link = document.createElement('a')
      link.href = URL.createObjectURL(await reply.blob())
      // A data address has no file name. Any other gives the last part of its path without the
      // query: `/a/b.webp?x=1` is saved as `b.webp`.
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

  async function share(app, text, image) {
    // The answer set by the test hides the function's own name in here. Anything but `ask` is
    // returned as it is, without a sheet.
    const { share } = host.answers
    if (share !== 'ask') return share
    const answer = await window.__showHostSheet({
      label: app,
      note: 'Another app on this phone. Nothing leaves this machine.',
      title: `${app} would get this`,
      text,
      image,
      answers: { Send: 'send', Close: 'cancel' },
    })
    return answer === 'send'
  }

  async function signIn(way, email) {
    const reply = await fetch('/platform/sign-in', {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ way, email }),
    })
    return (await reply.json()).credential
  }

  // What the page can call on the bridge. Some answer with a return value; others are given the
  // name of a callback or call a fixed one, through `later`. The empty ones are there so that a
  // call to them does not throw.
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
      // An empty address goes to the error callback without asking the server.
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
    // Opening the settings counts as allowing notifications, so the next question is answered with
    // yes.
    openNotificationSettings: () => {
      host.answers.areNotificationsEnabled = true
    },
    setStatusBarTextColor: () => {},
    setSecureFlag: () => {},
    vibrate: pattern => navigator.vibrate?.(pattern),
    triggerShare: async (app, address, image) =>
      later('shareCallback', { success: await share(APP_NAMES[app] ?? app, address, image) }),
    addToWhatsAppFromUrl: async image =>
      later('trackWhatsAppEmojiResult', await share('WhatsApp', 'A sticker', image)),
    downloadImage: savePicture,
    downloadBase64Image: savePicture,
    // The name is handed back with the outcome, so the page can tell which video is meant.
    downloadVideo: async (address, name) => {
      const isSaved = await save(address)
      window.videoDownload?.callback?.(name, isSaved)
    },
    queryGooglePlayAllSubscribeInfo: () => void publishProducts('subscriptionInfoList', 'subscriptions'),
    queryGooglePlayAllOneTimeProductsInfo: () => void publishProducts('oneTimeProductInfoList', 'oneTime'),
    launchGoogleBillingPurchase: (orderId, _user, productId, basePlanId, _freeTrial, useHighestPrice) =>
      startSale('plan', { orderId, productId, basePlanId, useHighestPrice }),
    // A change of plan comes as one JSON string, whereas a first purchase comes as separate
    // values. Both end in the same sale.
    processSubscriptionChange: change => startSale('plan', JSON.parse(change)),
    launchGoogleBillingOneTimePurchase: (orderId, _user, productId) =>
      startSale('pack', { orderId, productId }),
  }

  window.AndroidInterface = Object.fromEntries(
    Object.entries(methods).map(([name, answer]) => [
      name,
      (...values) => {
        // The call is noted before it is answered, so it is in the list even if the answer throws.
        host.calls.push({ name, values })
        return answer(...values)
      },
    ]),
  )
})()
