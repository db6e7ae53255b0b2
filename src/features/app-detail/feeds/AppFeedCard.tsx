/*
 * Gives a card in the stack its own run session and tracking context, then draws the app's detail
 * page in it. A card whose session starts with the app complete reports a visit when it is on top;
 * one that starts incomplete loads the app instead.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { recommendationProps } from '#/analytics/context/loggingContext'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import { useApp } from '#/domain/apps/liveApps'
import { type AppCardData, normalizeAppItem } from '#/domain/apps/model/appCards'
import { trackAppVisit } from '#/domain/apps/trackAppVisit'
import { AppSessionProvider, useSessionStore } from '#/domain/runs/session/useAppSession'
import { AppDetailContent } from '#/features/app-detail/page/AppDetailContent'
import { PopupId } from '#/foundation/popupIds'
import { usePopupBack } from '#/navigation/usePopupBack'

interface AppFeedCardProps {
  app: AppCardData
  /** Lies on top of the stack. */
  isShown: boolean
}

/** An app's page as a card of the stack, ready to run. */
export function AppFeedCard({ app, isShown }: AppFeedCardProps) {
  return (
    <AppSessionProvider init={{ app, isWhole: true, disableCNetUnmountHistoryUpdate: true }}>
      <TrackingParamsProvider
        value={{
          origin: 'app_card',
          generatePlace: 'detail',
          isSlideView: true,
          ...recommendationProps(app.resource.id),
        }}
      >
        <CardPage app={app} isShown={isShown} />
      </TrackingParamsProvider>
    </AppSessionProvider>
  )
}

function CardPage({ app, isShown }: AppFeedCardProps) {
  const store = useSessionStore()
  // Read once at mount and kept. If it followed the store, a finished load would turn it true and
  // the visit would be counted a second time by the effect below.
  const [isWhole] = useState(() => store.getState().inited)
  // Uses the session's app once there is one, and the app from the list until then.
  const appDetail = useApp(useSessionStore(state => state.app) ?? app)
  const goBack = usePopupBack(PopupId.AppDetailFeeds, '/')

  // The card that was tapped knows its app without the form. Loading it counts as the visit.
  useEffect(() => {
    if (!isWhole) void store.getState().load(app.id, { showCommentTotalNum: true })
  }, [store, app.id, isWhole])
  // An effect event reads the latest app without being a dependency, so new app data doesn't
  // report another visit. Coming back to the top does.
  const reportVisit = useEffectEvent(() => trackAppVisit(app, { is_slide_view: true }))
  useEffect(() => {
    if (isShown && isWhole) reportVisit()
  }, [isShown, isWhole])

  return (
    <AppDetailContent
      isPictureFirst
      appDetail={appDetail}
      card={normalizeAppItem(appDetail)}
      goBack={goBack}
      aiRecTraceInfo={app.resource.aiRecTraceInfo}
    />
  )
}
