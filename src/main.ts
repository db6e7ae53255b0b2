import { resolveFeConfig } from '#/foundation/config/feConfig'
import { loadPack } from '#/foundation/i18n/loadPack'
import { currentLocale } from '#/foundation/i18n/localeNavigation'
import { isUrlKey } from '#/foundation/i18n/locales'
import { loadOutsideScripts } from '#/foundation/pageServices/loadOutsideScripts'
import { prepareEnvironment } from '#/foundation/pageServices/prepareEnvironment'
import { showFailurePage } from '#/foundation/pageServices/showFailurePage'
import { platform } from '#/foundation/platform/platform'
import { fetchScreenParts } from '#/navigation/loadScreenPart'

const VIEWS_TIMER = '[🧪Pref] View library loaded'
const SPLASH_TIMER = '[🧪Pref] Splash loaded'

const importViews = () => import('./renderClient')
const isHome = () => window.location.pathname.split('/').every(part => !part || isUrlKey(part))
const importShell = () => (platform.isWideLayout ? importWideShell() : import('#/phone/PhoneShell'))

/** With the outline of the page that the address names, which would come too late after it. */
async function importWideShell() {
  const outlines = isHome() || import('#/desktop/drawOutlines').catch(() => {})
  const [shell] = await Promise.all([import('#/desktop/DesktopShell'), outlines])
  return shell
}

async function startClient(): Promise<void> {
  // These travel, and make themselves ready, while the configuration is on its way. Whoever needs the texts asks again
  // and hears of a failure.
  const texts = loadPack(currentLocale()).catch(() => {})
  const views = importViews()
  views.catch(() => {})
  // The address names a screen.
  if (!isHome()) fetchScreenParts().catch(() => {})
  loadOutsideScripts()
  await resolveFeConfig()
  await prepareEnvironment()
  document.body.classList.add(platform.isInApp ? 'default-theme-app' : 'default-theme')
  // React holds back what follows an empty page for 300 ms, so nothing is drawn until there is something to draw.
  const [{ renderClient }, { default: Shell }] = await Promise.all([
    views.catch(importViews),
    importShell().catch(importShell),
    texts,
  ])

  const root = document.getElementById('root')
  if (!root) return
  console.timeEnd(VIEWS_TIMER)
  console.time(SPLASH_TIMER)
  renderClient(root, Shell)
}

startClient().catch(showFailurePage)
