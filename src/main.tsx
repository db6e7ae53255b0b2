import { startTransition } from 'react'
import { createRoot } from 'react-dom/client'
import { MemoryRouter } from 'react-router'
import { resolveFeConfig } from '#/foundation/config/feConfig'
import { loadPack } from '#/foundation/i18n/loadPack'
import { currentLocale } from '#/foundation/i18n/localeNavigation'
import { ERROR_PATH, handleReactError } from '#/foundation/pageServices/handleReactError'
import { loadOutsideScripts } from '#/foundation/pageServices/loadOutsideScripts'
import { prepareEnvironment } from '#/foundation/pageServices/prepareEnvironment'
import { showOfflinePage } from '#/foundation/pageServices/showOfflinePage'
import { platform } from '#/foundation/platform/platform'

const VIEWS_TIMER = '[🧪Pref] View library loaded'
const SPLASH_TIMER = '[🧪Pref] Splash loaded'

const importShell = () => import('#/mobile/shell/MobileShell')

/** An error that no boundary caught has emptied the page: the error page is tried, and under it the offline page. */
function handleUncaughtError(error: unknown): void {
  const isErrorPage = window.location.pathname.endsWith(ERROR_PATH)
  handleReactError(error)
  if (isErrorPage) void showOfflinePage()
}

async function startClient(): Promise<void> {
  // The texts travel while the configuration does; whoever needs them asks again and hears of a failure.
  const texts = loadPack(currentLocale()).catch(() => {})
  loadOutsideScripts()
  await resolveFeConfig()
  await prepareEnvironment()
  document.body.classList.add(platform.isInApp ? 'default-theme-app' : 'default-theme')
  // React holds back what follows an empty page for 300 ms, so nothing is drawn until there is something to draw.
  const [{ default: MobileShell }] = await Promise.all([importShell().catch(importShell), texts])

  const root = document.getElementById('root')
  if (!root) return
  console.timeEnd(VIEWS_TIMER)
  console.time(SPLASH_TIMER)
  const { pathname, search, hash } = window.location
  const page = (
    <MemoryRouter initialEntries={[pathname + search + hash]}>
      <MobileShell />
    </MemoryRouter>
  )
  // In small steps: what has arrived meanwhile need not wait.
  startTransition(() => createRoot(root, { onUncaughtError: handleUncaughtError }).render(page))
}

startClient().catch(showOfflinePage)
