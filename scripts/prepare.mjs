import { execFileSync, spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, readFileSync, statSync, utimesSync } from 'node:fs'
import { delimiter, dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'

// Runs before anything is installed: nothing here may need a package.

export const ROOT = dirname(dirname(fileURLToPath(import.meta.url)))

// Vite would list every import without extension.
process.env.VITE_CONFIG_NATIVE_IGNORE_WARNING = 'true'

const OLDEST_NODE = 20
const BROWSERS = ['chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome']
/** Chromium without its window: journeys take a third of the processor time there. */
const LIGHT_BROWSER = 'chromium-headless-shell'

/** Builds made by these scripts use the local platform for outside services. A real deployment brings its own settings. */
export function chooseLocalServices() {
  process.env.VITE_GOOGLE_CLIENT_ID ||= 'local'
  process.env.VITE_GOOGLE_SIGN_IN_URL ||= '/platform/google.js'
  process.env.VITE_REGION_PROBE_URL ||= '/platform/google.js'
  process.env.VITE_CONTEST_RESULTS_URL ||= '/platform/contest'
  process.env.VITE_BUILDER_GUIDE_URL ||= '/platform/guides/builder'
  process.env.VITE_BUILDER_GUIDE_URL_CHINESE ||= '/platform/guides/builder.zh'
  process.env.VITE_REMIX_GUIDE_URL ||= '/platform/guides/remix'
  process.env.VITE_REMIX_GUIDE_URL_CHINESE ||= '/platform/guides/remix.zh'
  process.env.VITE_PROMPT_GUIDE_URL ||= '/platform/guides/prompts'
  process.env.VITE_PROMPT_GUIDE_URL_CHINESE ||= '/platform/guides/prompts.zh'
  process.env.VITE_CREATOR_NOTES_URL ||= '/platform/guides/notes'
  process.env.VITE_CREATOR_NOTES_URL_CHINESE ||= '/platform/guides/notes.zh'
  process.env.VITE_RANKING_RULES_URL ||= '/platform/guides/ranking'
  process.env.VITE_ABOUT_US_URL ||= '/platform/guides/about'
  process.env.VITE_CONTACT_US_URL ||= '/platform/guides/contact'
  process.env.VITE_WISH_LIST_URL ||= '/platform/guides/wishes'
  // As platform/world/rewards.json has it.
  process.env.VITE_SIGN_UP_CREDITS ||= '10'
  process.env.VITE_INSTAGRAM_URL ||= '/platform/guides/pictures'
  process.env.VITE_COMMUNITY_URL ||= '/platform/guides/creators'
  chooseFrames()
  process.env.VITE_INVOICE_SELLER ||=
    'The operator of this service|1 Example Street|Example Town|Example Country'
  process.env.VITE_API_DOCS_URL ||= '/platform/guides/api'
  process.env.VITE_API_DOCS_URL_CHINESE ||= '/platform/guides/api.zh'
}

/** The sections that a design service would show on some pages. */
function chooseFrames() {
  const script = readFileSync(join(ROOT, 'platform/frames/frame.js'))
  process.env.VITE_FRAME_SCRIPT_URL ||= '/platform/frames/frame.js'
  process.env.VITE_FRAME_SCRIPT_INTEGRITY ||= `sha384-${createHash('sha384').update(script).digest('base64')}`
  process.env.VITE_RANKING_FRAME_URL ||= '/platform/frames/ranking.html'
  process.env.VITE_RANKING_FRAME_URL_CHINA ||= '/platform/frames/ranking.zh.html'
  process.env.VITE_RANKING_FRAME_URL_NARROW ||= '/platform/frames/ranking.html'
  process.env.VITE_RANKING_FRAME_URL_NARROW_CHINA ||= '/platform/frames/ranking.zh.html'
  process.env.VITE_BUILDER_FRAME_URL ||= '/platform/frames/builder.html'
  process.env.VITE_BUILDER_FRAME_URL_CHINESE ||= '/platform/frames/builder.zh.html'
}

/** Installs the packages when they are missing or older than their list. */
export function installPackages() {
  if (Number(process.versions.node.split('.')[0]) < OLDEST_NODE) {
    throw new Error(`This needs Node.js ${OLDEST_NODE} or newer; here runs ${process.version}`)
  }
  const installed = join(ROOT, 'node_modules', '.package-lock.json')
  const wanted = join(ROOT, 'package-lock.json')
  if (existsSync(installed) && statSync(installed).mtimeMs >= statSync(wanted).mtimeMs) return
  console.log('Installing packages')
  run('npm', ['install', '--no-audit', '--no-fund', '--prefer-offline', '--loglevel=error'])
  // npm leaves its own list untouched when there was nothing to do.
  utimesSync(installed, new Date(), new Date())
}

/** The Chromium of this machine: the named one, one on the PATH, or the test tool's own. `isWhole` leaves out the light one. */
export async function findChromium({ isWhole = false } = {}) {
  const { CHROMIUM_PATH, PATH = '' } = process.env
  if (CHROMIUM_PATH) return CHROMIUM_PATH
  const folders = PATH.split(delimiter)
  for (const name of isWhole ? BROWSERS : [LIGHT_BROWSER, ...BROWSERS]) {
    const file = folders.map(folder => join(folder, name)).find(file => existsSync(file) && works(file))
    if (file) return file
  }
  const { chromium } = await import('@playwright/test')
  const own = chromium.executablePath()
  return existsSync(own) ? own : undefined
}

/** Finds a Chromium, or installs one where that is possible. */
export async function provideChromium() {
  const found = await findChromium()
  // A machine that does nothing but test gets the light one in any case.
  if (found && (!process.env.CI || process.env.CHROMIUM_PATH || found.endsWith(LIGHT_BROWSER))) return found
  console.log('Installing Chromium')
  const isRoot = process.getuid?.() === 0
  if (isRoot && spawnSync('apt-get', ['--version']).status === 0) {
    const quiet = {
      stdio: ['ignore', 'ignore', 'inherit'],
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    }
    spawnSync('apt-get', ['update', '-q'], quiet)
    spawnSync('apt-get', ['install', '-yq', '--no-install-recommends', LIGHT_BROWSER], quiet)
    const installed = await findChromium()
    if (installed) return installed
  }
  if (found) return found
  // Without a connection it fails at length. Whoever asked says what follows from that.
  spawnSync('npx', ['playwright', 'install', ...(isRoot ? ['--with-deps'] : []), 'chromium'], {
    cwd: ROOT,
    stdio: ['ignore', 'inherit', 'ignore'],
    shell: process.platform === 'win32',
  })
  return findChromium()
}

// Some systems put a program of this name in place that only says how to install the browser.
function works(file) {
  return spawnSync(file, ['--version'], { timeout: 20_000 }).status === 0
}

function run(command, values) {
  execFileSync(command, values, { cwd: ROOT, stdio: 'inherit', shell: process.platform === 'win32' })
}
