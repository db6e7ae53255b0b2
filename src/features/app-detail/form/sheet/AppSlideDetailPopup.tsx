/*
 * Shows the run form over a session that already exists. The opener's store is given to the
 * provider by reference, where AppDetail passes init data, so the sheet acts on shared state. It
 * starts no load of its own: the body draws what the store holds.
 */
import type { StoreApi } from 'zustand'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import type { SessionState } from '#/domain/runs/session/SessionState'
import { AppSessionProvider } from '#/domain/runs/session/useAppSession'
import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { AppDetailSheetBody, type AppDetailSheetBodyProps } from './AppDetailSheetBody'
import { runPlaceParams } from './runPlaceParams'

/**
 * Unlike in AppDetail, onlyFormShow stays in, so the opener decides on it.
 */
export interface AppSlideDetailPopupProps extends Omit<AppDetailSheetBodyProps, 'onClose'> {
  /** That of the film below: both show the same form. */
  store: StoreApi<SessionState>
  topicId?: Id
  galleryId?: Id
  origin?: string
}

/** The form of a film that fills the screen below. */
export function AppSlideDetailPopup({
  store,
  topicId,
  galleryId,
  origin,
  ...body
}: AppSlideDetailPopupProps) {
  // Reads the popup stack afresh at each render, without subscribing to it.
  const params = runPlaceParams({ topicId, galleryId, origin })
  return (
    <AppSessionProvider reference={store}>
      <TrackingParamsProvider value={params}>
        <AppDetailSheetBody {...body} onClose={() => popStack(PopupId.AppSlideDetailPopup)} />
      </TrackingParamsProvider>
    </AppSessionProvider>
  )
}
