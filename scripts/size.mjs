// size   weighs the scripts that the browser fetches until the first screen stands; run after a build
import { gzipSync } from 'node:zlib'
import { chooseLocalServices, findChromium, ROOT } from './prepare.mjs'

const LIMIT_KB = 200
const SPLASH = '#globalLoading'
const PATIENCE_MS = 20_000

process.chdir(ROOT)
chooseLocalServices()
// A port of its own, so that several can weigh at the same time.
process.env.PORT = String(20_000 + (process.pid % 20_000))
process.env.PLATFORM_DATA = 'memory'
const { preview } = await import('vite')
const { chromium } = await import('@playwright/test')

const server = await preview({ logLevel: 'warn' })
const browser = await chromium.launch({ executablePath: await findChromium() })
let isSettled = false
const scripts = new Map()
try {
  const page = await browser.newPage({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
  })
  page.on('response', response => {
    const { pathname } = new URL(response.url())
    const isOurs = !pathname.startsWith('/platform/')
    if (isSettled || !isOurs || response.request().resourceType() !== 'script') return
    scripts.set(
      pathname,
      response.body().catch(() => Buffer.alloc(0)),
    )
  })
  await page.goto(`http://app.localhost:${process.env.PORT}/`)
  await page.waitForSelector(SPLASH, { state: 'detached', timeout: PATIENCE_MS })
  isSettled = true
  const weights = []
  for (const [name, body] of scripts) weights.push([name, gzipSync(await body).length / 1024])
  const total = weights.reduce((sum, [, weight]) => sum + weight, 0)
  for (const [name, weight] of weights.sort((a, b) => b[1] - a[1]))
    console.log(`${weight.toFixed(1).padStart(7)} KB  ${name}`)
  console.log(`${total.toFixed(1).padStart(7)} KB  in all, ${LIMIT_KB} at most`)
  if (!weights.length || total > LIMIT_KB) process.exitCode = 1
} catch (error) {
  console.error(error)
  process.exitCode = 1
}
await browser.close()
await server.close()
process.exit()
