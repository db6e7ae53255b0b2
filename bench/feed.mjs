// bench/feed   flings through 5 000 cards of mixed sizes in a Chromium slowed 4 times; `--fast` stops after one round, and
// `--wide` has 10 000 pairs in a wide window
import { rm } from 'node:fs/promises'
import { setTimeout } from 'node:timers/promises'
import { fileURLToPath } from 'node:url'
import react from '@vitejs/plugin-react'
import { build, preview } from 'vite'
import { openBareBrowser } from './bareBrowser.mjs'
import { servePictures } from './feed/servePictures.mjs'

const ROOT = fileURLToPath(new URL('./feed', import.meta.url))
const OUT = fileURLToPath(new URL('../.cache/bench-feed', import.meta.url))
const PORT = Number(process.env.PORT) || 4118
const SLOWDOWN = 4
const ROUNDS = 10
const RUN_ROUNDS = process.argv.includes('--fast') ? 1 : ROUNDS
/** Px per second. A phone lets go at 8000 at the most and slows down from there; this goes on and on. */
const FLING_SPEED = 4000

/** Of a round, left at the end: where nothing moves any more, the browser clears up and lets a frame wait. */
const REST = 0.3

const MAX_FRAME_MS = 50
const MAX_ELEMENTS = 1500
const MAX_GROWTH_MB = 2

/** After a collection of garbage the browser goes on sweeping: that is no part of the next round. */
const SWEEP_MS = 2000

const isWide = process.argv.includes('--wide')
const WINDOW = {
  ...(isWide ? { width: 1440, height: 900 } : { width: 390, height: 844 }),
  deviceScaleFactor: 1,
  mobile: false,
}

/** Runs in the page. */
function waitForCards() {
  return new Promise(resolve => {
    const timer = setInterval(() => {
      if (!document.querySelector('[data-card]')) return
      clearInterval(timer)
      resolve()
    }, 100)
  })
}

/** Runs in the page: watches every frame from now on. */
function watchFrames() {
  const figures = { frames: 0, longest: 0, late: 0, holes: 0, elements: 0 }
  const hasCardAt = y =>
    [0, 8].some(shift => document.elementFromPoint(innerWidth / 8, y + shift)?.closest('[data-card]'))
  let last = performance.now()
  let request = requestAnimationFrame(function watch(now) {
    const duration = Math.round(now - last)
    last = now
    figures.frames++
    figures.longest = Math.max(figures.longest, duration)
    if (duration > 50) figures.late++
    // Looking costs time of the frame itself: now and then is enough.
    if (figures.frames % 5 === 0 && !(hasCardAt(20) && hasCardAt(innerHeight - 40))) figures.holes++
    if (figures.frames % 20 === 0)
      figures.elements = Math.max(figures.elements, document.getElementsByTagName('*').length)
    request = requestAnimationFrame(watch)
  })
  window.stopWatching = () => {
    cancelAnimationFrame(request)
    return figures
  }
}

const options = { configFile: false, root: ROOT, logLevel: 'warn' }
await build({
  ...options,
  plugins: [react({ compiler: { panicThreshold: 'all_errors' } })],
  build: { outDir: OUT, emptyOutDir: true, target: 'es2022' },
})
const server = await preview({
  ...options,
  plugins: [servePictures()],
  build: { outDir: OUT },
  preview: { port: PORT, strictPort: true },
})
const browser = await openBareBrowser()

try {
  const page = await browser.openPage()
  await page.send('Emulation.setDeviceMetricsOverride', WINDOW)
  await page.send('Page.navigate', { url: `http://localhost:${PORT}/` })
  await page.run(waitForCards)
  await page.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })

  const fling = distance =>
    page.send('Input.synthesizeScrollGesture', {
      x: 195,
      y: 420,
      yDistance: -distance,
      speed: FLING_SPEED,
      gestureSourceType: 'mouse',
    })
  const usedMegabytes = async () => {
    await page.send('HeapProfiler.collectGarbage')
    const { usedSize } = await page.send('Runtime.getHeapUsage')
    await setTimeout(SWEEP_MS)
    return usedSize / 2 ** 20
  }

  async function runRound(distance) {
    await page.run(watchFrames)
    await fling(distance)
    return page.run(() => window.stopWatching())
  }

  const heightLeft = () =>
    page.run(() => {
      const { scrollHeight, scrollTop, clientHeight } = document.querySelector('#root > div')
      return scrollHeight - clientHeight - scrollTop
    })

  // There and back again warms up; then each round goes through the next part of the feed.
  const warmUp = (await heightLeft()) / ROUNDS / 4
  await fling(warmUp)

  const results = []
  console.log('round  frames  longest   late  holes  elements  memory')
  for (let round = 0; round <= RUN_ROUNDS; round++) {
    // The feed only knows its height roughly before all of it has been seen.
    const distance = round === 0 ? -warmUp : (await heightLeft()) / (ROUNDS - round + 1 + REST)
    const result = {
      ...(await runRound(distance)),
      memory: await usedMegabytes(),
    }
    results.push(result)
    const { frames, longest, late, holes, elements, memory } = result
    const cells = [
      round === 0 ? ' warm' : String(round).padStart(5),
      String(frames).padStart(6),
      `${longest} ms`.padStart(7),
      String(late).padStart(5),
      String(holes).padStart(5),
      String(elements).padStart(8),
      `${memory.toFixed(1)} MB`,
    ]
    console.log(cells.join('  '))
  }

  const [warm, ...rounds] = results
  const longest = Math.max(...rounds.map(round => round.longest))
  const elements = Math.max(...results.map(round => round.elements))
  const growth = rounds[rounds.length - 1].memory - warm.memory
  const checks = [
    [longest <= MAX_FRAME_MS, `longest frame ${longest} ms, ${MAX_FRAME_MS} at most`],
    [elements < MAX_ELEMENTS, `${elements} elements, fewer than ${MAX_ELEMENTS}`],
    [growth < MAX_GROWTH_MB, `memory ${growth.toFixed(1)} MB more than at first, ${MAX_GROWTH_MB} at most`],
  ]
  for (const [isGood, text] of checks) console.log(`${isGood ? 'good' : 'BAD '}  ${text}`)
  if (checks.some(([isGood]) => !isGood)) process.exitCode = 1
} finally {
  await browser.close()
  await server.close()
  await rm(OUT, { recursive: true, force: true })
}
process.exit()
