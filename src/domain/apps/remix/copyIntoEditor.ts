import { useCreditsStore } from '#/account/useCreditsStore'
import { dataOf } from '#/foundation/api/dataOf'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { Publication } from '#/foundation/api/records/apps'
import { goToUrl, openInNewTab } from '#/foundation/i18n/localeNavigation'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { watchUser } from '#/foundation/state/currentUser'
import { Toast } from '#/foundation/util/Toast'
import { addressOf } from '#/navigation/screens'
import { liveApps } from '../liveApps'
import { isNodeApp } from '../model/appKind'

/**
 * Gives the user a copy of an app and opens it in its editor, in a tab of its own. Somebody has to be signed in. `origin`
 * names the place, as events do.
 */
export async function copyIntoEditor({ id, resource }: Publication, origin: string): Promise<void> {
  const isSameUser = watchUser()
  const { isVIP: isVip } = useCreditsStore.getState()
  try {
    const fork = { appid: resource.id, shortId: resource.shortId, origin, isVip }
    const copy = dataOf(await publicationApi.forkApp(id, fork))
    liveApps.add(id, { forkTotal: 1 })
    if (!isSameUser()) return
    const appId = copy.shortId || copy.id
    const address = isNodeApp(resource)
      ? addressOf(PopupId.WorkflowBuilder, { appId })
      : addressOf(PopupId.FormBuilder, { appBuildId: appId })
    // Long after the press, browsers open no tab, and say nothing.
    const isPressFresh = navigator.userActivation?.isActive ?? true
    if (address) (isPressFresh ? openInNewTab : goToUrl)(address)
  } catch (error) {
    logger.error(LogCategory.APP_DETAIL, 'An app could not be copied', error)
    Toast.error(errorText(error))
  }
}
