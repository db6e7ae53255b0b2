import type { Publication } from '#/foundation/api/records/apps'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { AppDetailFeedsProps } from './feeds/AppDetailFeeds'
import type { DigitalAvatarSelectorProps } from './form/avatar/DigitalAvatarSelector'
import type { CNetHistoryPopupProps } from './form/history/CNetHistoryPopup'
import type { AppDetailProps } from './form/sheet/AppDetail'
import type { AppSlideDetailPopupProps } from './form/sheet/AppSlideDetailPopup'
import type { AppDetailPageProps } from './page/AppDetailPage'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.AppDetailPage]: AppDetailPageProps
    [PopupId.AppAction]: { appDetail: Publication }
    [PopupId.AppDetail]: AppDetailProps
    [PopupId.AppSlideDetailPopup]: AppSlideDetailPopupProps
    [PopupId.AppDeleteConfirmPopup]: { appData: Publication }
    [PopupId.DigitalPopup]: DigitalAvatarSelectorProps
    [PopupId.CNetHistoryPopup]: CNetHistoryPopupProps
    [PopupId.AppDetailFeeds]: AppDetailFeedsProps
    [PopupId.FilterVideoDetailPopup]: AppDetailFeedsProps
  }
}

const RUN_SHEET = {
  container: 'bottomSheet',
  options: { autoHeight: true, swipeable: false, maskStyle: { background: 'transparent' } },
} as const

export const appDetailScreens: ScreenRows = {
  [PopupId.AppDetailPage]: {
    load: () => import('./page/AppDetailPage').then(m => m.AppDetailPage),
    container: 'zoomPage',
    path: '/:pubId',
    statusBar: 'dark',
    tracked: {
      exposure: 'appDetail',
      page: 'app_detail',
      run: 'creator_detail',
      create: 'creator_detail',
    },
    links: { appDetail: ({ id }) => ({ pubId: id }) },
  },
  [PopupId.AppAction]: {
    load: () => import('./page/AppAction').then(m => m.AppAction),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
  [PopupId.AppDetail]: {
    load: () => import('./form/sheet/AppDetail').then(m => m.AppDetail),
    ...RUN_SHEET,
    opensOverOffers: true,
    tracked: { exposure: 'appDetail', page: 'app_detail_popup', create: 'create_popup' },
  },
  [PopupId.AppSlideDetailPopup]: {
    load: () => import('./form/sheet/AppSlideDetailPopup').then(m => m.AppSlideDetailPopup),
    ...RUN_SHEET,
    tracked: { page: 'video_detail_popup' },
  },
  [PopupId.AppDeleteConfirmPopup]: {
    load: () => import('./form/sheet/AppDeleteConfirmPopup').then(m => m.AppDeleteConfirmPopup),
    container: 'mask',
    options: { center: true },
  },
  [PopupId.DigitalPopup]: {
    load: () => import('./form/avatar/DigitalAvatarSelector').then(m => m.DigitalAvatarSelector),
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
    address: ({ targetApp }) => `/${targetApp.resource.shortId || targetApp.id}`,
    statusBar: 'dark',
  },
  [PopupId.FilterVideoDetailPopup]: {
    load: () => import('./feeds/FilterVideoDetailPopup').then(m => m.FilterVideoDetailPopup),
    container: 'zoomPage',
    address: ({ targetApp }) => `/${targetApp.resource.shortId || targetApp.id}`,
    statusBar: 'light',
    tracked: { page: 'video_detail', run: 'detail_page_slide' },
  },
}
