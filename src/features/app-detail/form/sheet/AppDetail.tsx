/*
 * Runs an app in a sheet, starting from a partial record of it. AppDetail wraps the sheet in a
 * session built from that record and in the tracking parameters for events inside. LoadedSheet
 * sits below the session provider, takes the store from it and asks it to load the app by short
 * id. The body reads the same store and draws what it holds.
 */
import { useEffect } from 'react'
import { recommendationProps } from '#/analytics/context/loggingContext'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import type { MinimalPublication } from '#/domain/apps/model/taskImageToPublication'
import { AppSessionProvider, useSessionStore } from '#/domain/runs/session/useAppSession'
import { useHideSharePanel } from '#/domain/share/useHideSharePanel'
import { useReportLeave } from '#/features/app-detail/page/useReportLeave'
import type { Publication } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { AppDetailSheetBody, type AppDetailSheetBodyProps } from './AppDetailSheetBody'
import { runPlaceParams } from './runPlaceParams'

/**
 * The two omitted props are set by LoadedSheet, so an opener cannot pass them.
 */
export interface AppDetailProps extends Omit<AppDetailSheetBodyProps, 'onlyFormShow' | 'onClose'> {
  /** The app, as far as the opener knows it; the rest is loaded. */
  data: MinimalPublication
  topicId?: Id
  galleryId?: Id
  /** "onboard_first" leaves only the form. */
  origin?: string
  /** Stored parameters of a creation, to fill the form with. */
  initParam?: string
  /** Puts the user's own pictures in place of the creation's. */
  needReplaceParam?: boolean
  isSearch?: boolean
}

const ONBOARDING = 'onboard_first'

/** The sheet that runs an app without its page. */
export function AppDetail({
  data,
  topicId,
  galleryId,
  origin,
  initParam,
  needReplaceParam,
  isSearch = false,
  ...body
}: AppDetailProps) {
  // The cast only satisfies the type: fields beyond MinimalPublication may still be undefined
  // until the load brings them.
  const init = { app: data as Publication, initParam, needReplaceParam, isSearch }
  // Later spreads win where keys coincide. For an origin other than onboarding the last spread is
  // of false, which adds no location key.
  const params = {
    ...runPlaceParams({ topicId, galleryId, origin }),
    ...recommendationProps(data.resource.id),
    postId: body.runOptions?.postParam?.postId,
    ...(origin === ONBOARDING && { location: ONBOARDING }),
  }
  return (
    <AppSessionProvider init={init}>
      <TrackingParamsProvider value={params}>
        <LoadedSheet {...body} shortId={data.resource.shortId} />
      </TrackingParamsProvider>
    </AppSessionProvider>
  )
}

type LoadedSheetProps = Omit<AppDetailSheetBodyProps, 'onlyFormShow' | 'onClose'> & {
  shortId: string
}

function LoadedSheet({ shortId, ...body }: LoadedSheetProps) {
  const store = useSessionStore()
  useHideSharePanel()
  useReportLeave()

  // Runs after mount, and again if the session hands out another store. The result is not awaited,
  // so the sheet renders in the meantime.
  useEffect(() => {
    void store.getState().load(shortId)
  }, [store])

  return (
    <AppDetailSheetBody
      {...body}
      onlyFormShow={body.source === ONBOARDING}
      onClose={() => popStack(PopupId.AppDetail)}
    />
  )
}
