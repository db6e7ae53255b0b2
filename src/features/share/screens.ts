/*
 * Ties each share popup's id to the props it is opened with, by merging into the ScreenParams
 * interface. Only types are declared here.
 */
import type { ShareDetail } from '#/domain/share/shareRecords'
import { PopupId } from '#/foundation/popupIds'
import type { DownloadPopupProps } from './DownloadPopup'
import type { GenPosterPopupProps } from './poster/GenPosterPopup'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.Share2AppPopup]: ShareDetail
    [PopupId.GenPosterPopup]: GenPosterPopupProps
    [PopupId.GenPosterPopup2]: GenPosterPopupProps
    [PopupId.DownloadPopup]: DownloadPopupProps
  }
}
