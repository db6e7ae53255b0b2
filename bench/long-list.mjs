// bench/long-list [folder]   opens a card thousands of apps down the wall of a wide window (built client: dist), and goes
// back, also after a reload
import { resolve } from 'node:path'
import { setTimeout } from 'node:timers/promises'
import { chooseLocalServices, ROOT } from '../scripts/prepare.mjs'
import { openBareBrowser } from './bareBrowser.mjs'

// A port of its own, so that others can go on working.
const PORT = Number(process.env.PORT) || 20_000 + (process.pid % 12_000)
const WINDOW = { width: 1280, height: 800, deviceScaleFactor: 1, mobile: false }
const CARDS = 3000
const AIMS = { back: 300, afterReload: 2000 }
/** A place within a column. */
const POINT = { x: 500, y: 400 }
const LIMIT_MS = 60_000
/** Lists are kept in quiet moments. */
const QUIET_MS = 3000

/** Runs in the page: what lies under the pointer. */
function findCard() {
  const card = document.elementFromPoint(500, 400)?.closest('a')
  return card && { href: card.href, top: card.getBoundingClientRect().top }
}

/** Runs in the page: goes down and down until the list has so many cards, and one lies under the pointer. */
async function goDown() {
  const PAGE = 15
  const wall = [...document.querySelectorAll('main')].find(main => main.checkVisibility())
  let pages = 0
  new PerformanceObserver(list => {
    pages += list.getEntries().filter(({ name }) => name.includes('publications/applications')).length
  }).observe({ type: 'resource', buffered: true })
  const hasCard = () => document.elementFromPoint(500, 400)?.closest('a')
  while (pages * PAGE < 3000 || !hasCard()) {
    wall.scrollTop += pages * PAGE < 3000 ? 4000 : 40
    await new Promise(done => setTimeout(done, 20))
  }
  return { cards: pages * PAGE, top: Math.round(wall.scrollTop) }
}

/** Somebody who has been here before: the welcome is over. */
function skipOnboarding() {
  localStorage.setItem('user_behavior_map', '{"state":{"skipButtonClickIsRead":true},"version":0}')
}

process.chdir(ROOT)
chooseLocalServices()
process.env.PORT = String(PORT)
process.env.PLATFORM_DATA = 'memory'
const { preview } = await import('vite')
const server = await preview({ logLevel: 'error', build: { outDir: resolve(process.argv[2] ?? 'dist') } })
const browser = await openBareBrowser()

try {
  await fetch(`http://localhost:${PORT}/platform/crowd`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ apps: CARDS + 1000 }),
  })
  const page = await browser.openPage()
  await page.send('Emulation.setDeviceMetricsOverride', WINDOW)
  await page.send('Page.enable')
  await page.send('Page.addScriptToEvaluateOnNewDocument', { source: `(${skipOnboarding})()` })
  await page.send('Page.navigate', { url: `http://desktop.localhost:${PORT}/` })

  /** Answers after how many ms it was so. While a page goes, there is nobody to ask. */
  async function until(isSo, look = findCard) {
    const start = performance.now()
    while (performance.now() - start < LIMIT_MS) {
      const found = await page.run(look).catch(() => undefined)
      if (isSo(found)) return Math.round(performance.now() - start)
      await setTimeout(5)
    }
    throw new Error('This has never come')
  }
  await until(Boolean, () => document.querySelectorAll('main article a[href], main a[href] img').length > 8)
  // Drawing thousands of pictures would take the platform an hour.
  await page.send('Network.enable')
  await page.send('Network.setBlockedURLs', { urls: ['*imageMogr2*', '*.mp4*'] })
  const far = await page.run(goDown)
  await page.send('Network.setBlockedURLs', { urls: [] })
  await page.send('Network.disable')
  console.log(`${far.cards} cards, ${far.top} px down`)
  await setTimeout(QUIET_MS)

  async function openAndReturn(isReloaded) {
    const card = await page.run(findCard)
    const click = { ...POINT, button: 'left', clickCount: 1 }
    await page.send('Input.dispatchMouseEvent', { type: 'mousePressed', ...click })
    await page.send('Input.dispatchMouseEvent', { type: 'mouseReleased', ...click })
    await until(found => found?.href !== card.href)
    await setTimeout(QUIET_MS)
    if (isReloaded) {
      await page.send('Page.reload')
      await setTimeout(QUIET_MS)
    }
    await page.run(() => history.back())
    return until(found => found?.href === card.href && Math.abs(found.top - card.top) < 2)
  }
  const times = { back: await openAndReturn(false), afterReload: await openAndReturn(true) }
  for (const [name, time] of Object.entries(times)) {
    const isGood = time <= AIMS[name]
    console.log(`${isGood ? 'good' : 'BAD '}  ${name} ${time} ms, ${AIMS[name]} at most`)
    if (!isGood) process.exitCode = 1
  }
} finally {
  await browser.close()
  await server.close()
}
process.exit()
