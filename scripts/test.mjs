// test           everything: format and lint, types, texts, unit tests, build, first-screen size, journeys
// test --quick   what takes seconds: the first three, and the unit tests that the change in hand can break
import { spawnSync } from 'node:child_process'
import { chooseLocalServices, installPackages, provideChromium, ROOT } from './prepare.mjs'

const CHECKS = [
  ['Format and lint', 'biome', 'check', '.'],
  ['Types', 'tsc'],
  ['Texts', 'node', 'scripts/texts.mjs', '--check'],
]
const QUICK = [...CHECKS, ['Unit tests of what has changed', 'vitest', 'run', '--changed']]
const ALL = [
  ...CHECKS,
  ['Unit tests', 'vitest', 'run'],
  ['Build', 'vite', 'build', '--logLevel', 'warn'],
  ['First-screen size', 'node', 'scripts/size.mjs'],
  ['Journeys', 'playwright', 'test'],
]
const NEEDS_BUILD = new Set(['First-screen size', 'Journeys'])
const isQuick = process.argv.includes('--quick')

process.chdir(ROOT)
chooseLocalServices()
installPackages()
const chromium = isQuick ? undefined : await provideChromium()
if (chromium) process.env.CHROMIUM_PATH = chromium
else if (!isQuick) console.log('There is none to be had: what needs it is left out')

const failed = []
const left = []
for (const [name, tool, ...values] of isQuick ? QUICK : ALL) {
  if (NEEDS_BUILD.has(name) && failed.includes('Build')) continue
  if (NEEDS_BUILD.has(name) && !chromium) {
    left.push(name)
    continue
  }
  console.log(`\n== ${name}`)
  const started = Date.now()
  const [command, all] =
    tool === 'node' ? [process.execPath, values] : ['npx', ['--no-install', tool, ...values]]
  const { status } = spawnSync(command, all, { stdio: 'inherit', shell: process.platform === 'win32' })
  console.log(`${status === 0 ? 'Done' : 'FAILED'} after ${Math.round((Date.now() - started) / 1000)} s`)
  if (status !== 0) failed.push(name)
}
if (left.length)
  console.log(`\nNot run, since they need a Chromium: ${left.join(', ')}. Name one in CHROMIUM_PATH.`)
console.log(
  failed.length ? `\nFailed: ${failed.join(', ')}` : `\n${left.length ? 'The rest' : 'All'} is well`,
)
process.exit(failed.length ? 1 : 0)
