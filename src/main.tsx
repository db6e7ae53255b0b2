import { lazy, Suspense } from 'react'
import { createRoot } from 'react-dom/client'
import { MemoryRouter } from 'react-router'
import { resolveFeConfig } from '#/foundation/config/feConfig'
import { currentLocale } from '#/foundation/i18n/localeNavigation'
import { loadPack } from '#/foundation/i18n/translationPacks'
import { ERROR_PATH, handleReactError } from '#/foundation/pageServices/handleReactError'
import { loadOutsideScripts } from '#/foundation/pageServices/loadOutsideScripts'
import { prepareEnvironment } from '#/foundation/pageServices/prepareEnvironment'
import { showOfflinePage } from '#/foundation/pageServices/showOfflinePage'
import { platform } from '#/foundation/platform/platform'

const VIEWS_TIMER = '[🧪Pref] View library loaded'
const SPLASH_TIMER = '[🧪Pref] Splash loaded'

const importShell = () => import('#/mobile/shell/MobileShell')

/** The shell covers the splash. When it can't be fetched, the offline page does, and nothing else is shown. */
const MobileShell = lazy(() =>
  importShell()
    .catch(importShell)
    .catch(async () => {
      await showOfflinePage()
      return { default: () => null }
    }),
)

/** An error that no boundary caught has emptied the page: the error page is tried, and under it the offline page. */
function handleUncaughtError(error: unknown): void {
  const isErrorPage = window.location.pathname.endsWith(ERROR_PATH)
  handleReactError(error)
  if (isErrorPage) void showOfflinePage()
}

async function startClient(): Promise<void> {
  // The texts travel while the configuration does; whoever needs them asks again and hears of a failure.
  loadPack(currentLocale()).catch(() => {})
  loadOutsideScripts()
  await resolveFeConfig()
  await prepareEnvironment()
  document.body.classList.add(platform.isInApp ? 'default-theme-app' : 'default-theme')

  const root = document.getElementById('root')
  if (!root) return
  console.timeEnd(VIEWS_TIMER)
  console.time(SPLASH_TIMER)
  const { pathname, search, hash } = window.location
  createRoot(root, { onUncaughtError: handleUncaughtError }).render(
    <MemoryRouter initialEntries={[pathname + search + hash]}>
      <Suspense>
        <MobileShell />
      </Suspense>
    </MemoryRouter>,
  )
}

startClient().catch(showOfflinePage)
