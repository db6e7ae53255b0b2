import { initEntryUrl } from '#/account/initEntryUrl'
import { updateChannel } from '#/analytics/visitor/marketingChannel'
import { clearTrackingCount, initializeTrackingCount } from '#/analytics/visitor/visitorIds'
import { currentUrlKey } from '#/foundation/i18n/localeNavigation'
import { DEFAULT_URL_KEY, isUrlKey } from '#/foundation/i18n/locales'
import { platform } from '#/foundation/platform/platform'
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'
import { onAddressChange } from '#/navigation/history/historySync'
import { replaceAddress } from '#/navigation/popupStack'
import { reportPath } from './reportStart'
import type { Undo } from './runSteps'

const SHARE_TOKEN = 'share_token'

function keepShareToken(): void {
  const token = new URLSearchParams(window.location.search).get(SHARE_TOKEN)
  if (token && token !== encryptedSessionStorage.getItem(SESSION_KEYS.INVITE)) {
    encryptedSessionStorage.setItem(SESSION_KEYS.INVITE, token)
  }
}

/** Search engines would take each page for a copy of the home page. */
function claimAddress(): void {
  const link = document.querySelector<HTMLLinkElement>('link[rel=canonical]')
  if (link) link.href = new URL(window.location.pathname, link.href).href
}

/** Reads all that the address says about how the visitor came in, then writes it the way we write addresses. */
export function enterPage(): Undo {
  updateChannel(window.location.search)
  initializeTrackingCount()
  initEntryUrl()
  keepShareToken()
  if (!platform.hasAppMarker && !sessionStorage.getItem(SESSION_KEYS.ENTRANCE_URL)) {
    sessionStorage.setItem(SESSION_KEYS.ENTRANCE_URL, window.location.href)
  }
  normalizeAddress()

  claimAddress()
  reportPath()
  let { pathname } = window.location
  const stopWatching = onAddressChange(() => {
    keepShareToken()
    if (pathname === window.location.pathname) return
    pathname = window.location.pathname
    claimAddress()
    reportPath()
  })
  return () => {
    stopWatching()
    clearTrackingCount()
  }
}

/** How an address is written: English has no prefix, and a language's address no slash at its end. */
function normalizeAddress(): void {
  const { pathname, search, hash } = window.location
  const key = currentUrlKey()
  if (key === DEFAULT_URL_KEY) replaceAddress(pathname.slice(key.length + 1) || '/')
  else if (isUrlKey(key) && pathname.endsWith('/')) {
    replaceAddress(pathname.slice(0, -1) + search + hash)
  }
}
