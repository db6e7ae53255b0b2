// test           everything: format and lint, types, texts, build, unit tests, first-screen size, journeys
// test --quick   what takes seconds: the first three, and the unit tests that the change in hand can break
import { execFileSync, spawn } from 'node:child_process'
import { chooseLocalServices, installPackages, provideChromium, ROOT } from './prepare.mjs'

const CHECKS = [
  ['Format and lint', 'biome', 'check', '.'],
  ['Types', 'tsc'],
  ['Texts', 'node', 'scripts/texts.mjs', '--check'],
]
const UNIT_TESTS = ['Unit tests', 'vitest', 'run']
const BUILD = ['Build', 'vite', 'build', '--logLevel', 'warn']
const SIZE = ['First-screen size', 'node', 'scripts/size.mjs']
const JOURNEYS = ['Journeys', 'playwright', 'test']
const NEEDS_BUILD = new Set(['First-screen size', 'Journeys'])
const REPEATED_LINES = 60
const isQuick = process.argv.includes('--quick')

process.chdir(ROOT)
chooseLocalServices()
installPackages()
const chromium = isQuick ? undefined : await provideChromium()
if (chromium) process.env.CHROMIUM_PATH = chromium
else if (!isQuick) console.log('There is none to be had: what needs it is left out')

/** By name, with the end of what they said. */
const failed = new Map()
const left = []
await Promise.all((isQuick ? CHECKS : [...CHECKS, BUILD]).map(runAside))
// Whoever mistyped something hears it now, and not above a thousand tests.
if (!failed.size && isQuick) for (const check of chooseTests()) await run(check)
else if (!failed.size) {
  await Promise.all([run(UNIT_TESTS), runAside(SIZE)])
  await run(JOURNEYS)
}

if (left.length)
  console.log(`\nNot run, since they need a Chromium: ${left.join(', ')}. Name one in CHROMIUM_PATH.`)
for (const [name, words] of failed) console.log(`\n== ${name}, once more\n${words}`)
console.log(
  failed.size
    ? `\nFailed: ${[...failed.keys()].join(', ')}`
    : `\n${left.length ? 'The rest' : 'All'} is well`,
)
process.exit(failed.size ? 1 : 0)

/** Beside another check, it speaks once it is done. */
function runAside(check) {
  return run(check, true)
}

async function run([name, tool, ...values], isAside = false) {
  if (NEEDS_BUILD.has(name) && !chromium) return void left.push(name)
  if (!isAside) console.log(`\n== ${name}`)
  const started = Date.now()
  const [command, all] =
    tool === 'node' ? [process.execPath, values] : ['npx', ['--no-install', tool, ...values]]
  const env = process.stdout.isTTY ? { FORCE_COLOR: '1', ...process.env } : process.env
  const child = spawn(command, all, {
    stdio: ['inherit', 'pipe', 'pipe'],
    shell: process.platform === 'win32',
    env,
  })
  let words = ''
  const pass = to => data => {
    if (!isAside) to.write(data)
    words += data
  }
  child.stdout.on('data', pass(process.stdout))
  child.stderr.on('data', pass(process.stderr))
  const status = await new Promise(resolve => child.once('close', resolve))
  if (isAside) console.log(`\n== ${name}\n${words}`.trimEnd())
  console.log(`${status === 0 ? 'Done' : 'FAILED'} after ${Math.round((Date.now() - started) / 1000)} s`)
  if (status !== 0) failed.set(name, words.trimEnd().split('\n').slice(-REPEATED_LINES).join('\n'))
}

/** Texts are in nearly every test, and none minds what they say. */
function chooseTests() {
  const list = (...values) => execFileSync('git', values, { encoding: 'utf8' }).split('\n')
  const changed = [
    ...list('diff', '--name-only', '--diff-filter=d', 'HEAD'),
    ...list('ls-files', '--others', '--exclude-standard'),
  ].filter(file => /\.(ts|tsx|json|css)$/.test(file) && !file.startsWith('translations/'))
  if (!changed.length) return []
  return [['Unit tests of what has changed', 'vitest', 'related', '--run', '--passWithNoTests', ...changed]]
}
