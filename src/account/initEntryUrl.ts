/*
 * Turns the query of the landing address into state for the rest of the app. The visitor's origin
 * goes to the origin store, the entry kind and the ids to show first go to the entry store, and a
 * push click is reported. The scene parameter must be gone before the address is recorded.
 */
import { tracker } from '#/analytics/tracker'
import { USER_ORIGIN_CHANNEL, UserOrigin, useUserOriginStore } from '#/analytics/visitor/useUserOriginStore'
import { env } from '#/foundation/config/env'
import { replaceUrl } from '#/foundation/i18n/localeNavigation'
import { SESSION_KEYS, STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { getUrlParam } from '#/foundation/util/urlQuery'
import { type EntryOrigin, useEntryStore } from './useEntryStore'
import { LoginAlertType } from './useLoginPopupStore'

/** Reads from the page's address how the visitor came in, and what the link asked to show first. */
export function initEntryUrl(): void {
  const topAppId = getUrlParam('topAppId')
  const isGoogle = !!getUrlParam('isGoogle')
  // App ids without the Google mark count as an ad: topAppId=12 alone is Meta, with isGoogle=1 it
  // is Google. An explicit isAd wins over both.
  const isAd = !!getUrlParam('isAd') || (!isGoogle && !!topAppId)

  const { setUserType } = useUserOriginStore.getState()
  if (isAd) setUserType(UserOrigin.META_ORIGIN_USER)
  else if (isGoogle) setUserType(UserOrigin.GOOGLE_ORIGIN_USER)
  // Runs after the link's own origin is set, so the tester's choice overrides it.
  if (env.devToolsEnabled) takeTestersWord()

  // Must come before the entry store is filled, as entryUrl copies location.href.
  removeSceneParam()
  if (topAppId) sessionStorage.setItem(SESSION_KEYS.AD_APP_SHORT_ID, topAppId)

  const topAppIds = splitList(topAppId)
  useEntryStore.setState({
    entryUrl: location.href,
    entryOrigin: entryOriginOf(isAd, isGoogle),
    topAppIds,
    onBoardingTopAppIds: topAppIds,
    topFaceSwapIds: splitList(getUrlParam('topFaceSwapIds')),
  })

  const pushId = getUrlParam('pushId')
  const pushType = getUrlParam('pushType')
  // Either parameter is enough; the absent one is reported as an empty string.
  if (pushId || pushType) {
    tracker.action.push_message_click({ push_id: pushId ?? '', push_type: pushType ?? '' })
  }
}

/** Testers choose by `?userType=meta` through which channel they came. */
function takeTestersWord(): void {
  const word = getUrlParam('userType')
  const found = Object.entries(USER_ORIGIN_CHANNEL).find(([, channel]) => channel === word)
  if (!found) return
  localStorage.setItem(STORAGE_KEYS.USER_TYPE_FOR_TEST, found[0])
  // Object keys are strings, so the origin is turned back into its number.
  useUserOriginStore.getState().setUserType(Number(found[0]))
}

function entryOriginOf(isAd: boolean, isGoogle: boolean): EntryOrigin {
  if (isAd) return 'meta'
  if (isGoogle) return 'google'
  // Compared with null, so a parameter without a value still counts as a share.
  return getUrlParam(LoginAlertType.newInvitation) === null ? 'direct' : 'share'
}

/** The scene is used up with the first look; a copied address must not repeat it. */
function removeSceneParam(): void {
  const { pathname, searchParams, hash } = new URL(location.href)
  if (!searchParams.has('scene')) return
  searchParams.delete('scene')
  // From "?scene=10&a=1" stays "?a=1"; a lone scene leaves no bare question mark.
  const query = searchParams.size > 0 ? `?${searchParams}` : ''
  replaceUrl(null, '', pathname + query + hash)
}

function splitList(list: string | null): string[] {
  // Splitting an empty string would give one empty id instead of none.
  return list ? list.split(',') : []
}
