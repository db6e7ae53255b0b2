/*
 * Gives a card in a feed its two click handlers, whether a run is loading, and whether the app's
 * use limit is reached. Both handlers first note where the tap came from and then go through the
 * login. After it, one loads the runner and the app's record and hands over to the runner, while
 * the other opens the app's page or, in a test group, the feed of details. The loading flag is
 * shared: it keeps a second tap from starting another run until the first one has ended.
 */
import { type MouseEvent, useState } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { useCreditsStore } from '#/account/useCreditsStore'
import { keepOrigin, tagContext } from '#/analytics/context/loggingContext'
import { useTrackingParams } from '#/analytics/context/TrackingParamsProvider'
import { generateLocation } from '#/analytics/context/trackingOrigins'
import { captureLabelFromClick } from '#/analytics/context/trackRecorder'
import { AbTestGroup, commercialStore } from '#/analytics/experiments/commercialStore'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { divertRun } from '#/domain/install/isAppOffered'
import type { Publication } from '#/foundation/api/records/apps'
import type { Id, PublicationId } from '#/foundation/api/records/common'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { openStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'
import { cardRunner } from './cardRunner'

type AppCardQuickCreateOptions = {
  data: AppCardData
  /** The feed, as events name it. */
  origin: string
  /** Loads the whole app when the card's own record is not enough. */
  getAppDetail?: (pubId: PublicationId) => Promise<Publication | undefined>
  onCreateBtnClick?: (card: AppCardData) => void
  onCardClick?: (card: AppCardData) => void
  /**
   * With 'explore', a tap on the card may open the feed of details instead of the page.
   */
  feedType?: string
  labelId?: Id
  isSearch?: boolean
}

/** What happens behind an app's card in a feed: a tap opens the app, its Create button runs it or opens its form. */
export function useAppCardQuickCreate(options: AppCardQuickCreateOptions) {
  const { data, origin, getAppDetail, feedType, labelId, isSearch = false } = options
  const tracking = useTrackingParams()
  const [loading, setLoading] = useState(false)

  // The card's own counts win over those in pubInfo. A count that is missing in the end is taken
  // as 0 below.
  const { generateTotal, downloadTotal } = { ...data.resource.pubInfo, ...data }
  const isLocked = useCreditsStore(
    state => state.checkExceedUseLimitation(generateTotal || 0, downloadTotal || 0).isLocked,
  )

  function rememberOrigin(event: MouseEvent) {
    keepOrigin(origin)
    captureLabelFromClick(event)
  }

  async function runCard() {
    setLoading(true)
    const end = () => setLoading(false)
    const openForm = (app: Publication) => {
      options.onCreateBtnClick?.(data)
      const { aiRecTraceInfo } = data.resource
      openStack(PopupId.AppDetail, { ...tracking, data: app, source: 'appCard', aiRecTraceInfo, isSearch })
    }
    try {
      // Both load side by side, and the run waits for the slower one. Without getAppDetail, or
      // when it finds nothing, the card's own data is run; when either fails, nothing is run.
      const [runFromCard, app = data] = await Promise.all([cardRunner.load(), getAppDetail?.(data.id)])
      // From here on the runner has to call onEnd: until then the flag stays set and the button
      // does nothing.
      runFromCard(app, { place: { ...tracking, isSearch }, openForm, onEnd: end })
    } catch (error) {
      logger.error(LogCategory.GENERATE, 'An app could not be run from its card', error)
      Toast.error(errorText(error))
      end()
    }
  }

  function create(event: MouseEvent) {
    // Keeps the tap from also reaching a click handler on an element around the button, which
    // could open the app as well.
    event.stopPropagation()
    // A diverted tap ends here, before its origin is kept and before any login.
    if (divertRun()) return
    rememberOrigin(event)
    if (!loading) requireLogin('create_click', () => void runCard())
  }

  function openApp(event: MouseEvent) {
    rememberOrigin(event)
    const pageId = data.resource.shortId || data.id
    const tagId = labelId || tagContext().labelId
    const trackInfo = { path: generateLocation(), tagId }
    // Measured now, because React clears currentTarget once the handler has returned, and the
    // callback below may run only after a login.
    const rect = event.currentTarget.getBoundingClientRect()

    requireLogin('create_click', () => {
      options.onCardClick?.(data)
      const isInTest = commercialStore.getState().appDetailDisplayTest === AbTestGroup.TestB
      // All three must hold; otherwise the app's page opens, which also gets the rect to grow from
      // and the tracking data.
      if (isInTest && feedType === 'explore' && isScreenBuilt(PopupId.AppDetailFeeds)) {
        openStack(PopupId.AppDetailFeeds, { targetApp: data, labelId: tagId })
        return
      }
      openStack(PopupId.AppDetailPage, {
        ...tracking,
        pubId: pageId,
        preloadData: data,
        wrapperAnim: { rect },
        origin,
        aiRecTraceInfo: data.resource.aiRecTraceInfo,
        trackInfo,
        isSearch,
      })
    })
  }

  return { loading, create, openApp, isLocked }
}
