/*
 * Puts one Store behind HTTP routes: they read and change its manners, list and quote products,
 * record sales and complete pending ones. A sale whose money is there leads straight to
 * `tellServer`; a pending one first waits `pendingSeconds`, then goes through `complete`. The
 * manners live in the shared store object, so a change made on the testers' page counts for
 * whatever request comes next.
 */
import express, { type Express, type Request } from 'express'
import type { Platform } from '../Platform'
import { escapeText } from '../util/escapeText'
import { drawPage } from '../workbench/drawPage'
import { COUNTRIES } from './localPrices'
import type { StoreManners } from './Store'
import { SUBSCRIPTIONS_PATH } from './serveSubscriptions'

/** The store tells the server of a payment as well, after a while. */
const TELL_SECONDS = 2
/**
 * The name has to begin the header or follow "; ", so a longer cookie name with the same ending
 * doesn't match. "a=1; host_device=x7; b=2" gives "x7".
 */
const DEVICE = /(?:^|; )host_device=([^;]+)/

/**
 * The keys are sent as `manners.purchase`, the texts end the sentence "the store shall ...". "Card
 * declined" stands for the free-text reasons.
 */
const CHOICES: Record<string, string> = {
  ask: 'ask each time',
  buy: 'take the payment',
  cancel: 'be closed by the user',
  pending: 'wait for the money',
  'already owned': 'have sold it before',
  'Card declined': 'refuse the card',
  silent: 'never answer',
}
const SECONDS = [0, 0.6, 5, 20]

const readDevice = (request: Request) => DEVICE.exec(request.header('cookie') ?? '')?.[1] ?? ''

/** The store that the Android host buys from, and a page where testers choose how it behaves. */
export function serveStore(app: Express, platform: Platform) {
  const { store } = platform
  app.get('/platform/store', (request, response) => {
    // JSON is named first, so a client that takes anything gets the manners, while a browser that
    // prefers HTML gets the page.
    if (request.accepts(['json', 'html']) === 'json') return void response.json(store.manners)
    response.send(drawStorePage(store.manners, request.header('host') ?? ''))
  })
  app.post('/platform/store', express.json(), (request, response) => {
    store.change(request.body ?? {})
    response.json({ code: 0, data: store.manners })
  })
  app.get('/platform/store/products', (_request, response) => void response.json(store.list()))
  app.get('/platform/store/purchases', (request, response) => {
    response.json(store.listOpen(readDevice(request)))
  })
  // The routes here don't act on `purchase` or `purchaseSeconds`: the caller receives them along
  // with the price.
  app.post('/platform/store/quotes', express.json(), (request, response) => {
    response.json({ ...store.quote(request.body), manners: store.manners })
  })
  app.post('/platform/store/purchases', express.json(), (request, response) => {
    // `isPending` is taken out because it is no part of the store's request. Asking again for a
    // sold order returns the first receipt.
    const { isPending = false, ...wish } = request.body
    const { receipt } = store.sell(wish, readDevice(request), isPending)
    if (!isPending) tellServer(wish.orderId)
    // The money comes, whether or not the page is still there.
    else platform.later(store.manners.pendingSeconds, () => complete(wish.orderId))
    response.json({ receipt })
  })
  app.post('/platform/store/purchases/:id/complete', (request, response) => {
    complete(request.params.id)
    response.json({ code: 0 })
  })

  // The sale stops being pending first, since `listOpen` leaves pending sales out.
  function complete(orderId: string) {
    store.complete(orderId)
    tellServer(orderId)
  }

  // `tellsServer` is read now, not when the delay ends: switching it off later doesn't stop a
  // message on its way.
  function tellServer(orderId: string) {
    if (store.manners.tellsServer) platform.later(TELL_SECONDS, () => platform.onPayment(orderId))
  }
}

/**
 * The strict comparison marks 0.6 as chosen but not "0.6", which is why the page's script turns
 * the seconds back into a number.
 */
const drawChoice = (name: keyof StoreManners, label: string, chosen: unknown, choices: [unknown, string][]) =>
  `<label>${label} <select name="${name}">${choices
    .map(
      ([value, text]) =>
        `<option value="${escapeText(String(value))}"${value === chosen ? ' selected' : ''}>${escapeText(text)}</option>`,
    )
    .join('')}</select></label>`

function drawStorePage(manners: StoreManners, host: string): string {
  const port = host.split(':')[1]
  const address = `http://app.localhost${port ? `:${port}` : ''}/`
  const regions = new Intl.DisplayNames('en', { type: 'region' })
  const countries = Object.keys(COUNTRIES).map(code => [code, regions.of(code) ?? code] as [string, string])
  const waits = SECONDS.map(
    seconds => [seconds, seconds ? `after ${seconds} s` : 'at once'] as [number, string],
  )
  return drawPage(
    'Store',
    `<main class="records"><a href="/platform">Back to the phone</a><h1>Store</h1>
<p>Plans and credits are sold inside the Android app: <a href="${address}">open it here</a>. No money moves.</p>
<p>Running plans are <a href="${address.slice(0, -1)}${SUBSCRIPTIONS_PATH}">cancelled here</a>.</p>
<form class="choices">
${drawChoice('purchase', 'When something is bought, the store shall', manners.purchase, Object.entries(CHOICES))}
${drawChoice('purchaseSeconds', 'It answers', manners.purchaseSeconds, waits)}
${drawChoice('country', 'It stands in', manners.country, countries)}
<p role="status"></p>
</form></main>
<script>
const form = document.querySelector('form')
form.addEventListener('change', async () => {
  const { purchaseSeconds, ...others } = Object.fromEntries(new FormData(form))
  const reply = await fetch('/platform/store', {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ ...others, purchaseSeconds: Number(purchaseSeconds) }),
  })
  document.querySelector('[role=status]').textContent = reply.ok ? 'So be it. New prices come with the next start of the app.' : 'That did not work.'
})
</script>`,
  )
}
