// bench/first-screen [folder]   opens the built client (dist) in a phone slowed 4 times; `--fast` looks once, not five times
import { resolve } from 'node:path'
import { gzipSync } from 'node:zlib'
import { chromium } from '@playwright/test'
import { chooseLocalServices, findChromium, ROOT } from '../scripts/prepare.mjs'

// A port of its own, so that others can go on working.
const PORT = Number(process.env.PORT) || 20_000 + (process.pid % 20_000)
const ADDRESSES = { 'in a browser': 'localhost', 'in the app': 'app.localhost' }
const PHONE = { viewport: { width: 390, height: 844 }, deviceScaleFactor: 2, isMobile: true, hasTouch: true }
const SLOWDOWN = 4
const ROUNDS = process.argv.includes('--fast') ? 1 : 5
const PATIENCE_MS = 30_000
/** Nothing has happened for so long: the first screen stands. */
const QUIET_MS = 1500
const AIMS = { scripts: 200, card: 1300, blocked: 200 }

/** Runs in the page from its first moment on. */
function watchStart() {
  const figures = { card: 0, blocked: 0, lastTask: 0 }
  window.firstScreen = figures
  new PerformanceObserver(list => {
    for (const { startTime, duration } of list.getEntries()) {
      figures.blocked += duration - 50
      figures.lastTask = startTime + duration
    }
  }).observe({ type: 'longtask', buffered: true })

  const isCardSeen = () => {
    const splash = document.getElementById('globalLoading')
    if (splash && !splash.dataset.leaving) return false
    const pictures = [...document.querySelectorAll('main a img')]
    return pictures.some(image => {
      const { top, bottom, left } = image.getBoundingClientRect()
      return image.complete && image.naturalWidth > 0 && bottom > 0 && top < innerHeight && left < innerWidth
    })
  }
  requestAnimationFrame(function look() {
    if (!isCardSeen()) requestAnimationFrame(look)
    // What this frame holds is on the screen when the next one begins.
    else requestAnimationFrame(now => (figures.card = now))
  })
}

async function measure(context, url) {
  const page = await context.newPage()
  const client = await context.newCDPSession(page)
  await client.send('Network.enable')
  await client.send('Network.setCacheDisabled', { cacheDisabled: true })
  await client.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
  const scripts = new Map()
  let isSeen = false
  page.on('response', response => {
    const { pathname } = new URL(response.url())
    // The host's own script is no part of the client.
    if (isSeen || pathname.startsWith('/platform/') || response.request().resourceType() !== 'script') return
    scripts.set(
      pathname,
      response.body().catch(() => Buffer.alloc(0)),
    )
  })
  await page.addInitScript(watchStart)
  await page.goto(url)
  await page.waitForFunction(() => window.firstScreen.card > 0, undefined, { timeout: PATIENCE_MS })
  isSeen = true
  const isQuiet = quiet =>
    performance.now() - Math.max(window.firstScreen.lastTask, window.firstScreen.card) > quiet
  await page.waitForFunction(isQuiet, QUIET_MS, { timeout: PATIENCE_MS })
  const { card, blocked } = await page.evaluate(() => window.firstScreen)
  const paint = await page.evaluate(
    () => performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? 0,
  )
  let bytes = 0
  for (const body of scripts.values()) bytes += gzipSync(await body).length
  await page.close()
  return { scripts: bytes / 1024, paint, card, blocked }
}

/** Somebody who has been here before: pictures are drawn, and the app's welcome is over. */
async function visitBefore(context, url) {
  const page = await context.newPage()
  await page.goto(url)
  await page.waitForSelector('#globalLoading', { state: 'detached', timeout: PATIENCE_MS })
  await page.waitForSelector('main a img', { state: 'attached', timeout: PATIENCE_MS })
  await page.waitForTimeout(QUIET_MS)
  const welcome = page.locator('[role="dialog"] button').first()
  if (await welcome.isVisible()) await welcome.click()
  await page.waitForTimeout(QUIET_MS)
  await page.close()
}

const median = values => values.sort((a, b) => a - b)[values.length >> 1]
const rate = (value, aim) =>
  aim === undefined ? '' : value <= aim ? `  (aim ${aim})` : `  (aim ${aim}: missed)`

process.chdir(ROOT)
chooseLocalServices()
process.env.PORT = String(PORT)
process.env.PLATFORM_DATA = 'memory'
const { preview } = await import('vite')
const outDir = resolve(process.argv.slice(2).find(word => !word.startsWith('--')) ?? 'dist')
const server = await preview({ logLevel: 'error', build: { outDir } })
const browser = await chromium.launch({ executablePath: await findChromium() })

try {
  for (const [place, host] of Object.entries(ADDRESSES)) {
    const url = `http://${host}:${PORT}/`
    const context = await browser.newContext(PHONE)
    await visitBefore(context, url)
    const rounds = []
    for (let round = 0; round < ROUNDS; round++) rounds.push(await measure(context, url))
    const of = name => median(rounds.map(figures => figures[name]))
    console.log(`
${place}, ${SLOWDOWN} times slower
  scripts      ${of('scripts').toFixed(0).padStart(5)} KB${rate(of('scripts'), AIMS.scripts)}
  first paint  ${of('paint').toFixed(0).padStart(5)} ms
  first card   ${of('card').toFixed(0).padStart(5)} ms${rate(of('card'), AIMS.card)}
  blocked      ${of('blocked').toFixed(0).padStart(5)} ms${rate(of('blocked'), AIMS.blocked)}`)
    await context.close()
  }
} finally {
  await browser.close()
  await server.close()
}
process.exit()
