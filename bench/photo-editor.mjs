// bench/photo-editor   carries words over a photo of 20 megapixels in a Chromium slowed 4 times, in the client's editor
// and with nothing but its canvas library
import { rm } from 'node:fs/promises'
import { fileURLToPath } from 'node:url'
import { build, preview } from 'vite'
import { openBareBrowser } from './bareBrowser.mjs'

/**
 * Both addresses start from this module, so the build finds its page and its output folder
 * whatever folder the command is run in.
 */
const ROOT = fileURLToPath(new URL('./photo-editor', import.meta.url))
const OUT = fileURLToPath(new URL('../.cache/bench-photo-editor', import.meta.url))
const PORT = Number(process.env.PORT) || 4119
const SLOWDOWN = 4
const ROUNDS = 3
/**
 * A ratio of mean frame times, editor over bare: 12 ms against 10 ms gives 1.2 and passes, 13 ms
 * gives 1.3 and fails.
 */
const MOST_SLOWER = 1.2
const MOST_LATE = 1
const PHONE = { width: 390, height: 844, deviceScaleFactor: 2, mobile: false }

const options = { configFile: false, root: ROOT, logLevel: 'warn' }
await build({ ...options, build: { outDir: OUT, emptyOutDir: true, target: 'es2022' } })
const server = await preview({
  ...options,
  build: { outDir: OUT },
  preview: { port: PORT, strictPort: true },
})
const browser = await openBareBrowser()

/** Runs in the page. */
async function measureWhenReady() {
  // Navigation does not wait for the page's module, which sets window.measure as its last step.
  while (!window.measure) await new Promise(resolve => setTimeout(resolve, 50))
  return window.measure()
}

/**
 * Size and slowdown are set before the navigation, so that they hold from the first script on. A
 * new page for each run keeps one run's canvases out of the next one's count.
 */
async function runOnce(query) {
  const page = await browser.openPage()
  await page.send('Emulation.setDeviceMetricsOverride', PHONE)
  await page.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
  await page.send('Page.navigate', { url: `http://localhost:${PORT}/${query}` })
  const figures = await page.run(measureWhenReady)
  await page.close()
  return figures
}

try {
  const best = {}
  console.log('          frame  longest   late  canvases   export    file')
  // In turns: whatever else the machine does meets both.
  for (let round = 0; round < ROUNDS; round++) {
    for (const [name, query] of [
      ['editor', ''],
      ['bare', '?bare'],
    ]) {
      const figures = await runOnce(query)
      // The round with the lowest mean is kept whole: its late frames and file size belong to that
      // same round, even if another had fewer late frames.
      if (!best[name] || figures.mean < best[name].mean) best[name] = figures
      const cells = [
        name.padEnd(6),
        `${figures.mean.toFixed(1)} ms`.padStart(8),
        `${Math.round(figures.longest)} ms`.padStart(7),
        String(figures.late).padStart(5),
        `${figures.canvas.toFixed(1)} MB`.padStart(8),
        `${(figures.export / 1000).toFixed(1)} s`.padStart(7),
        `${figures.size.toFixed(1)} MB`,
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
    [best.editor.late <= MOST_LATE, `${best.editor.late} frames over 50 ms, ${MOST_LATE} at most`],
  ]
  for (const [isGood, text] of checks) console.log(`${isGood ? 'good' : 'BAD '}  ${text}`)
  // Only the exit code is set here, so that the browser, the server and the built files are still
  // cleared away below.
  if (checks.some(([isGood]) => !isGood)) process.exitCode = 1
} finally {
  await browser.close()
  await server.close()
  await rm(OUT, { recursive: true, force: true })
}
// Without an argument this keeps the exit code set above, and ends the process even if something
// still holds it open.
process.exit()
