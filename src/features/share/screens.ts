import type { ShareDetail } from '#/domain/share/shareRecords'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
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

const POSTER = {
  load: () => import('./poster/GenPosterPopup').then(m => m.GenPosterPopup),
  container: 'blurMask',
} as const

export const shareScreens: ScreenRows = {
  [PopupId.Share2AppPopup]: {
    load: () => import('./sheet/Share2AppPopup').then(m => m.Share2AppPopup),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false, maskStyle: { background: 'var(--black-68)' } },
  },
  [PopupId.GenPosterPopup]: POSTER,
  [PopupId.GenPosterPopup2]: POSTER,
  [PopupId.DownloadPopup]: {
    load: () => import('./DownloadPopup').then(m => m.DownloadPopup),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
}
