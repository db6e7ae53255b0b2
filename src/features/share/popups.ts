/*
 * Lists the share popups with their containers and options, where each row's load imports the
 * component when it is called.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PopupRow, PopupRows } from '#/navigation/popupRow'

/**
 * One row serves both poster ids, so a change here reaches the two of them.
 */
const poster: PopupRow = {
  load: () => import('./poster/GenPosterPopup').then(m => m.GenPosterPopup),
  container: 'blurMask',
}

export const sharePopups: PopupRows = {
  [PopupId.Share2AppPopup]: {
    load: () => import('./sheet/Share2AppPopup').then(m => m.Share2AppPopup),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false, maskStyle: { background: 'var(--black-68)' } },
  },
  [PopupId.GenPosterPopup]: poster,
  [PopupId.GenPosterPopup2]: poster,
  [PopupId.DownloadPopup]: {
    load: () => import('./DownloadPopup').then(m => m.DownloadPopup),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
}
