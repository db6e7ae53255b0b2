/*
 * Reports the press, forks the app on the server and opens the remix popup with the copy. Both
 * levels are worked out before the request, so the event and the popup carry the same numbers. A
 * failed request ends in a log entry and a toast, and the promise still resolves.
 */
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { tracker } from '#/analytics/tracker'
import { dataOf } from '#/foundation/api/dataOf'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { Publication } from '#/foundation/api/records/apps'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { watchUser } from '#/foundation/state/currentUser'
import { Toast } from '#/foundation/util/Toast'
import { openStack } from '#/navigation/popupStack'
import { readStoredForm } from '../model/storedParam'
import { getFilterLevel, type LeveledItem, mergeRemixItems } from './filterLevel'
import { getUserLevel } from './getUserLevel'

export interface RemixStart {
  /** As events name the place. */
  origin: string
  coverUrl?: string
}

/** Gives the user a copy of an app and says what can be changed in it. Somebody has to be signed in. */
export async function startRemix(app: Publication, { origin, coverUrl }: RemixStart): Promise<void> {
  const { id: appId, shortId, form } = app.resource
  const userLevel = getUserLevel(useUserBehaviorStore.getState())
  // Merging comes first, or a locked picture used twice would count as two parts and give level 2
  // instead of 1.
  const filterLevel = getFilterLevel(mergeRemixItems(readStoredForm(form) as LeveledItem[]))
  const { isVIP, currentBilling, getUserPower } = useCreditsStore.getState()
  tracker.action.remix_click({
    appid: shortId,
    app_id: appId,
    is_vip: isVIP,
    vip_type: currentBilling.billInterval || 'none',
    credits_balance: getUserPower(),
    filter_level: filterLevel,
    user_level: userLevel,
    origin,
  })
  // Taken before the request: if the user has changed by the time the copy arrives, no popup opens
  // for somebody else.
  const isSameUser = watchUser()
  try {
    const copy = dataOf(await publicationApi.forkApp(app.id, { appid: appId, shortId }))
    if (!isSameUser()) return
    // `data` is the app that was copied; `id` is the copy's, its short one where there is one.
    openStack(PopupId.RemixEntryPopup, {
      data: app,
      id: copy.shortId || copy.id,
      userLevel,
      filterLevel,
      origin,
      coverUrl,
    })
  } catch (error) {
    logger.error(LogCategory.APP_DETAIL, 'An app could not be copied', error)
    Toast.error(errorText(error))
  }
}
