/*
 * Maps popup ids to the views that the phone layout shows for them: how to load the component,
 * which container holds it and how that container behaves. The components are imported on demand,
 * so this table can be read without loading the screens themselves.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

/**
 * Shared by `AppDetail` and `AppSlideDetailPopup`, so a change here alters both sheets. `as const`
 * keeps `container` at the literal type `'bottomSheet'`; without it the spread would bring in a
 * plain `string`.
 */
const RUN_SHEET = {
  container: 'bottomSheet',
  options: { autoHeight: true, swipeable: false, maskStyle: { background: 'transparent' } },
} as const

export const appDetailPhoneViews: PhoneViews = {
  [PopupId.PicturePage]: {
    // `then` picks the named export out of the module. Renaming the component means changing it
    // here too, as in the other rows.
    load: () => import('./page/ImageDetailPage').then(m => m.ImageDetailPage),
    container: 'fullPage',
    statusBar: 'dark',
  },
  [PopupId.AppDetailPage]: {
    load: () => import('./page/AppDetailPage').then(m => m.AppDetailPage),
    container: 'zoomPage',
    statusBar: 'dark',
  },
  [PopupId.AppAction]: {
    load: () => import('./page/AppAction').then(m => m.AppAction),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
  [PopupId.AppDetail]: {
    load: () => import('./form/sheet/AppDetail').then(m => m.AppDetail),
    ...RUN_SHEET,
  },
  [PopupId.AppSlideDetailPopup]: {
    load: () => import('./form/sheet/AppSlideDetailPopup').then(m => m.AppSlideDetailPopup),
    ...RUN_SHEET,
  },
  [PopupId.AppDeleteConfirmPopup]: {
    load: () => import('./form/sheet/AppDeleteConfirmPopup').then(m => m.AppDeleteConfirmPopup),
    container: 'mask',
    options: { center: true },
  },
  [PopupId.DigitalPopup]: {
    load: () => import('#/domain/forms/run/avatar/DigitalAvatarSelector').then(m => m.DigitalAvatarSelector),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
  [PopupId.CNetHistoryPopup]: {
    load: () => import('./form/history/CNetHistoryPopup').then(m => m.CNetHistoryPopup),
    container: 'mask',
    options: {
      disableMaskClose: true,
      maskStyle: { background: 'transparent' },
      contentStyle: { overflow: 'visible' },
    },
  },
  [PopupId.AppDetailFeeds]: {
    load: () => import('./feeds/AppDetailFeeds').then(m => m.AppDetailFeeds),
    container: 'fullPage',
    statusBar: 'dark',
  },
  [PopupId.FilterVideoDetailPopup]: {
    load: () => import('./feeds/FilterVideoDetailPopup').then(m => m.FilterVideoDetailPopup),
    container: 'zoomPage',
    statusBar: 'light',
  },
}
