// test   format and lint, types, texts, unit tests, build, first-screen size, journeys: all of it, then the result
import { spawnSync } from 'node:child_process'
import { chooseLocalServices, installPackages, provideChromium, ROOT } from './prepare.mjs'

const STEPS = [
  ['Format and lint', 'biome', 'check', '.'],
  ['Types', 'tsc'],
  ['Texts', 'node', 'scripts/texts.mjs', '--check'],
  ['Unit tests', 'vitest', 'run'],
  ['Build', 'vite', 'build', '--logLevel', 'warn'],
  ['First-screen size', 'node', 'scripts/size.mjs'],
  ['Journeys', 'playwright', 'test'],
]
const NEEDS_BUILD = new Set(['First-screen size', 'Journeys'])

process.chdir(ROOT)
chooseLocalServices()
installPackages()
process.env.CHROMIUM_PATH = await provideChromium()

const failed = []
for (const [name, tool, ...values] of STEPS) {
  if (NEEDS_BUILD.has(name) && failed.includes('Build')) continue
  console.log(`\n== ${name}`)
  const started = Date.now()
  const [command, all] =
    tool === 'node' ? [process.execPath, values] : ['npx', ['--no-install', tool, ...values]]
  const { status } = spawnSync(command, all, { stdio: 'inherit', shell: process.platform === 'win32' })
  console.log(`${status === 0 ? 'Done' : 'FAILED'} after ${Math.round((Date.now() - started) / 1000)} s`)
  if (status !== 0) failed.push(name)
}
console.log(failed.length ? `\nFailed: ${failed.join(', ')}` : '\nAll is well')
process.exit(failed.length ? 1 : 0)
