/*
 * Measures what an editor adds to the cost of dragging compared with its bare library, and sets a
 * failing exit code when that is too much. `compareDrags` builds `editor.html` around the given
 * script, serves it and drags by turns with and without `?bare`, with a new page for each run. The
 * page and this code meet through three functions on `window`: `openBench` gives the grip, `watch`
 * starts counting frames and `finish` returns them. They must be called in that order, and
 * `finish` only after the moves have been answered.
 */
import { rm } from 'node:fs/promises'
import { join } from 'node:path'
import react from '@vitejs/plugin-react'
import { build, preview } from 'vite'
import { openBareBrowser } from './bareBrowser.mjs'

const PORT = Number(process.env.PORT) || 4118
const SLOWDOWN = 4
const ROUNDS = Number(process.env.ROUNDS) || 5
/**
 * Limits for the editor's best round: its mean frame against the mean of the bare page, and how
 * many frames may last longer than `LATE_MS`.
 */
const MOST_SLOWER = 1.2
const MOST_LATE = 1
const LATE_MS = 50
const SCREEN = { width: 1400, height: 900, deviceScaleFactor: 1, mobile: false }
const MOVES = 90
/**
 * 90 moves 16 ms apart make a drag of 1440 ms.
 */
const MOVE_MS = 16
const WAY = { x: 200, y: 120 }

const wait = ms => new Promise(resolve => setTimeout(resolve, ms))

/** Runs in the page. */
async function openWhenReady() {
  // The page's script may not have run yet, so this polls. The function is sent as source text and
  // can use nothing from this module, not even `wait`.
  while (!window.openBench) await new Promise(resolve => setTimeout(resolve, 50))
  return window.openBench()
}

/** Milliseconds that the page's own thread has worked. A busy machine makes frames late, not this. */
async function readWork(page) {
  const { metrics } = await page.send('Performance.getMetrics')
  return metrics.find(({ name }) => name === 'TaskDuration').value * 1000
}

/**
 * One drag in a fresh page. The button stays down until the page closes, so no figure includes the
 * drop.
 */
async function runOnce(browser, query) {
  const page = await browser.openPage()
  await page.send('Emulation.setDeviceMetricsOverride', SCREEN)
  await page.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
  await page.send('Page.navigate', { url: `http://localhost:${PORT}/editor.html${query}` })
  const from = await page.run(openWhenReady)
  await wait(1000)
  const hand = (type, at) =>
    page.send('Input.dispatchMouseEvent', { type, ...at, button: 'left', buttons: 1, clickCount: 1 })
  await hand('mouseMoved', from)
  await hand('mousePressed', from)
  // `threadTicks` counts the time the thread really ran, which is why waiting for a busy machine
  // does not show in `readWork`.
  await page.send('Performance.enable', { timeDomain: 'threadTicks' })
  const workBefore = await readWork(page)
  await page.run(() => window.watch())
  const start = performance.now()
  const moves = []
  for (let move = 1; move <= MOVES; move++) {
    // Each wait is reckoned from `start`, so a late timer does not push back the moves after it. A
    // negative rest fires at once.
    await wait(start + move * MOVE_MS - performance.now())
    // There and back, so that all stay in view. No hand waits for the page.
    const way = 0.5 - 0.5 * Math.cos((move / MOVES) * Math.PI * 1.6)
    // `way` rises to 1 near move 56 and is back at about 0.35 by move 90, so the drag ends some 69
    // px right of and 41 px below the grip. It must not end at 0: `finish` throws if nothing has
    // moved.
    moves.push(hand('mouseMoved', { x: from.x + WAY.x * way, y: from.y + WAY.y * way }))
  }
  await Promise.all(moves)
  const work = (await readWork(page)) - workBefore
  const { frames, ...times } = await page.run(() => window.finish())
  await page.send('HeapProfiler.collectGarbage')
  const { usedSize } = await page.send('Runtime.getHeapUsage')
  await page.close()
  return {
    ...times,
    work: work / frames.length,
    mean: frames.reduce((sum, frame) => sum + frame, 0) / frames.length,
    longest: Math.max(...frames),
    late: frames.filter(frame => frame > LATE_MS).length,
    memory: usedSize / 2 ** 20,
  }
}

/**
 * Drags the same thing in an editor and in a page with nothing but its library (`?bare`), in a Chromium slowed 4 times. `script`
 * draws both, here in `editor.html`: its `openBench()` answers where the hand takes hold.
 */
export async function compareDrags(script) {
  const root = import.meta.dirname
  const outDir = join(root, '../.cache/bench', script)
  const options = { configFile: false, root, logLevel: 'warn' }
  const plugins = [
    react({ compiler: { panicThreshold: 'none' } }),
    {
      name: 'editor',
      transformIndexHtml: { order: 'pre', handler: html => html.replace('%EDITOR%', `./${script}`) },
    },
  ]
  // The page names its script as `%EDITOR%`. The `pre` hook above fills it in before Vite looks
  // for scripts to bundle.
  const rolldownOptions = { input: join(root, 'editor.html') }
  await build({
    ...options,
    plugins,
    build: { outDir, emptyOutDir: true, target: 'es2022', rolldownOptions },
  })
  // `strictPort` makes a taken port an error, because `runOnce` opens exactly this one.
  const server = await preview({ ...options, build: { outDir }, preview: { port: PORT, strictPort: true } })
  const browser = await openBareBrowser()
  try {
    const best = {}
    console.log('          frame     work  longest   late   memory     open   export')
    // In turns: whatever else the machine does meets both.
    for (let round = 0; round < ROUNDS; round++) {
      for (const [page, query] of [
        ['editor', ''],
        ['bare', '?bare'],
      ]) {
        const figures = await runOnce(browser, query)
        // The round with the lowest mean is kept whole, so its late frames belong to that same
        // round.
        if (!best[page] || figures.mean < best[page].mean) best[page] = figures
        const cells = [
          page.padEnd(6),
          `${figures.mean.toFixed(1)} ms`.padStart(8),
          `${figures.work.toFixed(1)} ms`.padStart(7),
          `${Math.round(figures.longest)} ms`.padStart(7),
          String(figures.late).padStart(5),
          `${figures.memory.toFixed(1)} MB`.padStart(7),
          `${(figures.opened / 1000).toFixed(1)} s`.padStart(7),
          figures.export === undefined ? '' : `${(figures.export / 1000).toFixed(1)} s`.padStart(7),
        ]
        console.log(cells.join('  '))
      }
    }
    const slower = best.editor.mean / best.bare.mean
    const checks = [
      [
        slower <= MOST_SLOWER,
        `a frame takes ${slower.toFixed(2)} times as long as bare, ${MOST_SLOWER} at most`,
      ],
      [best.editor.late <= MOST_LATE, `${best.editor.late} frames over ${LATE_MS} ms, ${MOST_LATE} at most`],
    ]
    for (const [isGood, text] of checks) console.log(`${isGood ? 'good' : 'BAD '}  ${text}`)
    // Setting the code instead of exiting lets `finally` close the browser and server and remove
    // the build.
    if (checks.some(([isGood]) => !isGood)) process.exitCode = 1
  } finally {
    await browser.close()
    await server.close()
    await rm(outDir, { recursive: true, force: true })
  }
}
