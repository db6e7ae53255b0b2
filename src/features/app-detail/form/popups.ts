/*
 * Maps popup ids to how each popup is shown: a loader for its component, the container it sits in
 * and that container's options. Each loader picks one named export from a dynamic import, which
 * runs when load is called and not when this table is read.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PopupRows } from '#/navigation/popupRow'

/**
 * Spread into both entries whose components run an app, so a change here alters the two sheets
 * together.
 */
const RUN_SHEET = {
  container: 'bottomSheet',
  options: { autoHeight: true, swipeable: false, maskStyle: { background: 'transparent' } },
} as const

export const runFormPopups: PopupRows = {
  [PopupId.AppDetail]: {
    load: () => import('./sheet/AppDetail').then(m => m.AppDetail),
    ...RUN_SHEET,
  },
  [PopupId.AppSlideDetailPopup]: {
    load: () => import('./sheet/AppSlideDetailPopup').then(m => m.AppSlideDetailPopup),
    ...RUN_SHEET,
  },
  [PopupId.AppDeleteConfirmPopup]: {
    load: () => import('./sheet/AppDeleteConfirmPopup').then(m => m.AppDeleteConfirmPopup),
    container: 'mask',
    options: { center: true },
  },
  [PopupId.DigitalPopup]: {
    load: () => import('./avatar/DigitalAvatarSelector').then(m => m.DigitalAvatarSelector),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
  [PopupId.CNetHistoryPopup]: {
    load: () => import('./history/CNetHistoryPopup').then(m => m.CNetHistoryPopup),
    container: 'mask',
    options: {
      disableMaskClose: true,
      maskStyle: { background: 'transparent' },
      contentStyle: { overflow: 'visible' },
    },
  },
}
