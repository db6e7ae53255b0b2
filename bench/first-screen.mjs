// bench/first-screen [folder]   opens the built client (dist) in a phone slowed 4 times, then on a slow line;
// `--fast` looks once, not five times
import { resolve } from 'node:path'
import { gzipSync } from 'node:zlib'
import { chooseLocalServices, ROOT } from '../scripts/prepare.mjs'
import { openBareBrowser } from './bareBrowser.mjs'

// A port of its own, so that others can go on working.
const PORT = Number(process.env.PORT) || 20_000 + (process.pid % 12_000)
const ADDRESSES = { 'in a browser': 'localhost', 'in the app': 'app.localhost' }
const PHONE = { width: 390, height: 844, deviceScaleFactor: 2, mobile: true }
const SLOWDOWN = 4
const ROUNDS = process.argv.includes('--fast') ? 1 : 5
const AIMS = { scripts: 200, card: 1300, blocked: 200, slowCard: 2500 }
/** 1.6 Mbit/s with an answer after 150 ms at the earliest. */
const SLOW_LINE = { offline: false, latency: 150, downloadThroughput: 200_000, uploadThroughput: 96_000 }

/** Runs in the page from its first moment on. */
function watchStart() {
  /** Nothing has happened for so long: the first screen stands. */
  const QUIET_MS = 1500
  const CHECK_MS = 250
  const figures = { paint: 0, card: 0, blocked: 0, scripts: [] }
  let lastTask = 0
  new PerformanceObserver(list => {
    for (const { startTime, duration } of list.getEntries()) {
      figures.blocked += duration - 50
      lastTask = startTime + duration
    }
  }).observe({ type: 'longtask', buffered: true })

  const isCardSeen = () => {
    const splash = document.getElementById('globalLoading')
    if (splash && !splash.dataset.leaving) return false
    const pictures = [...document.querySelectorAll('main a img')]
    return pictures.some(image => {
      if (!image.complete || !image.naturalWidth) return false
      const { top, bottom, left } = image.getBoundingClientRect()
      return bottom > 0 && top < innerHeight && left < innerWidth
    })
  }
  function listScripts() {
    return performance
      .getEntriesByType('resource')
      .filter(({ name, startTime }) => new URL(name).pathname.endsWith('.js') && startTime < figures.card)
      .map(({ name }) => new URL(name).pathname)
  }
  window.firstScreen = new Promise(resolve => {
    requestAnimationFrame(function look() {
      if (!isCardSeen()) requestAnimationFrame(look)
      // What this frame holds is on the screen when the next one begins.
      else requestAnimationFrame(now => (figures.card = now))
    })
    const timer = setInterval(() => {
      if (!figures.card || performance.now() - Math.max(lastTask, figures.card) < QUIET_MS) return
      clearInterval(timer)
      figures.paint = performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? 0
      figures.scripts = listScripts()
      resolve(figures)
    }, CHECK_MS)
  })
}

/** Somebody who has been here before: the welcome of the app is over. */
function skipOnboarding() {
  localStorage.setItem('user_behavior_map', '{"state":{"skipButtonClickIsRead":true},"version":0}')
}

/** Opens the client as if nothing of it had been kept by the browser. */
async function measure(browser, url, slowdown, line) {
  const page = await browser.openPage()
  await page.send('Emulation.setDeviceMetricsOverride', PHONE)
  await page.send('Emulation.setTouchEmulationEnabled', { enabled: true })
  await page.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
  await page.send('Network.clearBrowserCache')
  if (line) {
    // The line is only slow for a page whose requests are followed; nothing of them is kept.
    await page.send('Network.enable', { maxTotalBufferSize: 0, maxResourceBufferSize: 0 })
    await page.send('Network.emulateNetworkConditions', line)
  }
  await page.send('Page.enable')
  for (const task of [skipOnboarding, watchStart]) {
    await page.send('Page.addScriptToEvaluateOnNewDocument', { source: `(${task})()` })
  }
  await page.send('Page.navigate', { url })
  const figures = await page.run(() => window.firstScreen)
  await page.close()
  return figures
}

async function weigh(scripts) {
  const weights = scripts
    // The host's own script is no part of the client.
    .filter(path => !path.startsWith('/platform/'))
    .map(async path => {
      const reply = await fetch(`http://localhost:${PORT}${path}`)
      return gzipSync(Buffer.from(await reply.arrayBuffer())).length / 1024
    })
  return (await Promise.all(weights)).reduce((sum, weight) => sum + weight, 0)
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
const browser = await openBareBrowser()

try {
  for (const [place, host] of Object.entries(ADDRESSES)) {
    const url = `http://${host}:${PORT}/`
    // The first visit has the pictures drawn.
    const { scripts } = await measure(browser, url, 1)
    const rounds = []
    const slowRounds = []
    for (let round = 0; round < ROUNDS; round++) {
      rounds.push(await measure(browser, url, SLOWDOWN))
      slowRounds.push(await measure(browser, url, SLOWDOWN, SLOW_LINE))
    }
    const of = (name, from = rounds) => median(from.map(figures => figures[name]))
    const slowCard = of('card', slowRounds)
    const weight = await weigh(scripts)
    console.log(`
${place}, ${SLOWDOWN} times slower
  scripts      ${weight.toFixed(0).padStart(5)} KB${rate(weight, AIMS.scripts)}
  first paint  ${of('paint').toFixed(0).padStart(5)} ms
  first card   ${of('card').toFixed(0).padStart(5)} ms${rate(of('card'), AIMS.card)}
  blocked      ${of('blocked').toFixed(0).padStart(5)} ms${rate(of('blocked'), AIMS.blocked)}
  first card on a slow line ${slowCard.toFixed(0)} ms${rate(slowCard, AIMS.slowCard)}`)
  }
} finally {
  await browser.close()
  await server.close()
}
process.exit()
