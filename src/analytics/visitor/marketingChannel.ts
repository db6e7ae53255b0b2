import { useUserStore } from '#/account/useUserStore'
import type { UserId } from '#/foundation/api/records/common'
import { keepText } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { parseJson } from '#/foundation/util/parseJson'
import { DAY_MS } from '#/foundation/util/spans'

const CHANNEL_LIFETIME_MS = DAY_MS
const VISIT_LIFETIME_S = 86_400

const stored = (key: string) => localStorage.getItem(key) ?? ''

function forgetCampaign(): void {
  localStorage.removeItem(STORAGE_KEYS.CREATE_DATE)
  localStorage.removeItem(STORAGE_KEYS.TRACE_ID)
}

/**
 * Keeps `source`, `plan` and `traceId` of the address that a visitor came by. The campaign ends with the
 * sign-in (`force`: with the one just made) and after a day; `source` and `plan` stay.
 */
export function updateChannel(query = '', force = false): void {
  if (force || useUserStore.getState().getIsLogin()) {
    forgetCampaign()
    return
  }
  const parameters = new URLSearchParams(query)
  const channel = {
    [STORAGE_KEYS.SOURCE]: parameters.get('source'),
    [STORAGE_KEYS.PLAN]: parameters.get('plan'),
    [STORAGE_KEYS.TRACE_ID]: parameters.get('traceId'),
  }
  if (Object.values(channel).some(Boolean)) {
    for (const [key, value] of Object.entries(channel)) keepText(localStorage, key, value ?? '')
    keepText(localStorage, STORAGE_KEYS.CREATE_DATE, new Date().toISOString())
    return
  }
  const storedAt = Date.parse(stored(STORAGE_KEYS.CREATE_DATE)) || 0
  if (Date.now() - storedAt > CHANNEL_LIFETIME_MS) forgetCampaign()
}

type VisitRecord = { route: string; timestamp: number }

/** Answers where the visit began; a visit lasts a day. */
function firstOfVisit(key: string, route: string): string {
  const now = Math.floor(Date.now() / 1000)
  const visit = parseJson(localStorage.getItem(key)) as VisitRecord | null | false
  if (visit && now - visit.timestamp <= VISIT_LIFETIME_S) return visit.route
  keepText(localStorage, key, JSON.stringify({ route, timestamp: now } satisfies VisitRecord))
  return route
}

/** The next user's events must not tell of a visit that began on the pages of this one. */
export function forgetVisitTo(userId: UserId): void {
  for (const key of [STORAGE_KEYS.VISIT_RECORD, STORAGE_KEYS.VISIT_REF_RECORD]) {
    if (stored(key).includes(userId)) localStorage.removeItem(key)
  }
}

/** The path of the visit's first page. */
export const getFirstVisitRoute = () => firstOfVisit(STORAGE_KEYS.VISIT_RECORD, window.location.pathname)

/** The page that led here. */
const getFirstVisitRefRoute = () => firstOfVisit(STORAGE_KEYS.VISIT_REF_RECORD, document.referrer)

/** Events that tell through which advertisement or link the visitor came. */
const CHANNEL_TRACKED_ACTIONS = [
  'registration_pop_up',
  'generate_button_click',
  'optimize',
  'register',
  'autologin',
  'login_button_click',
  'banner_click',
  'build_click',
  'landing_build_click',
  'referral_link_success',
  'rank_visit',
  'install_now',
  'addtodesktop_load_success',
  'addtodesktop_download_popup',
  'creator_support_banner_click_PC',
]

export const channelPropsOf = (eventName: string): Partial<ReturnType<typeof getProperties>> =>
  CHANNEL_TRACKED_ACTIONS.includes(eventName) ? getProperties() : {}

/** Through which advertisement or link the visitor came. */
export function getProperties() {
  return {
    source: stored(STORAGE_KEYS.SOURCE),
    plan: stored(STORAGE_KEYS.PLAN),
    traceId: stored(STORAGE_KEYS.TRACE_ID),
    firstenterurl: getFirstVisitRoute(),
    referrerurl: getFirstVisitRefRoute(),
  }
}
