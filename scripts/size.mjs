// size   weighs the scripts that the browser fetches until the first screen of each layout stands; run after a build
import { gzipSync } from 'node:zlib'
import { chooseLocalServices, findChromium, ROOT } from './prepare.mjs'

/**
 * Compared with the gzipped total for each layout, in units of 1024 bytes.
 */
const LIMIT_KB = 200
const LAYOUTS = [
  {
    host: 'app',
    browser: { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true },
  },
  { host: 'desktop', browser: { viewport: { width: 1280, height: 800 } } },
]
const SPLASH = '#globalLoading'
const PATIENCE_MS = 120_000

process.chdir(ROOT)
chooseLocalServices()
// A port of its own, so that several can weigh at the same time.
process.env.PORT = String(20_000 + (process.pid % 12_000))
process.env.PLATFORM_DATA = 'memory'
process.env.PLATFORM_PICTURES = 'simple'
const { preview } = await import('vite')
const { chromium } = await import('@playwright/test')

const server = await preview({ logLevel: 'warn' })
const browser = await chromium.launch({ executablePath: await findChromium() })

/**
 * Loads one layout in a page of its own, collects script bodies as they arrive, then counts those
 * requested before the splash went.
 */
async function weigh(layout) {
  const scripts = new Map()
  const page = await browser.newPage(layout.browser)
  // The page itself notes when the splash goes: from here it would be seen too late on a busy machine.
  await page.addInitScript(splash => {
    // Until the splash has been parsed it is missing too; without this flag the first change to
    // the document would count as its end.
    let hasBeenSeen = false
    const observer = new MutationObserver(() => {
      const isThere = document.querySelector(splash) !== null
      hasBeenSeen ||= isThere
      if (isThere || !hasBeenSeen) return
      window.splashGoneAt = performance.now()
      observer.disconnect()
    })
    observer.observe(document, { childList: true, subtree: true })
  }, SPLASH)
  // Has to be registered before the page is opened, or the first scripts would be missed.
  page.on('response', response => {
    const { pathname } = new URL(response.url())
    if (pathname.startsWith('/platform/') || response.request().resourceType() !== 'script') return
    const body = response.body().catch(() => Buffer.alloc(0))
    // Holds the promise, not the bytes, and by path, so a script fetched twice weighs once.
    scripts.set(pathname, body)
  })
  await page.goto(`http://${layout.host}.localhost:${process.env.PORT}/`)
  await page.waitForFunction(() => window.splashGoneAt, undefined, { timeout: PATIENCE_MS })
  await Promise.all(scripts.values())
  // Both times come from the page's own clock. With the splash gone at 900 ms, a script requested
  // at 880 counts even if it arrives at 950, and one requested at 910 doesn't.
  const early = await page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .filter(({ startTime }) => startTime <= window.splashGoneAt)
      .map(({ name }) => new URL(name).pathname),
  )
  const weights = []
  for (const [name, body] of scripts)
    if (early.includes(name)) weights.push([name, gzipSync(await body).length / 1024])
  const total = weights.reduce((sum, [, weight]) => sum + weight, 0)
  for (const [name, weight] of weights.sort((a, b) => b[1] - a[1]))
    console.log(`${weight.toFixed(1).padStart(7)} KB  ${name}`)
  console.log(`${total.toFixed(1).padStart(7)} KB  in all at ${layout.host}.localhost, ${LIMIT_KB} at most`)
  // No scripts at all means nothing was measured, so that fails as well.
  if (!weights.length || total > LIMIT_KB) process.exitCode = 1
}

try {
  for (const layout of LAYOUTS) await weigh(layout)
} catch (error) {
  console.error(error)
  // Only noted here, so that the browser and server still get closed; the final exit uses this
  // code.
  process.exitCode = 1
}
await browser.close()
await server.close()
process.exit()
