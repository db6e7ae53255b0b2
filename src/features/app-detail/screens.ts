import type { DigitalAvatarSelectorProps } from '#/domain/forms/run/avatar/DigitalAvatarSelector'
import type { Publication } from '#/foundation/api/records/apps'
import type { Id, ShortId } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { AppDetailFeedsProps } from './feeds/AppDetailFeeds'
import type { CNetHistoryPopupProps } from './form/history/CNetHistoryPopup'
import type { AppDetailProps } from './form/sheet/AppDetail'
import type { AppSlideDetailPopupProps } from './form/sheet/AppSlideDetailPopup'
import type { AppDetailPageProps } from './page/AppPageSession'

export interface AppPublishedProps {
  /** A picture or a film. */
  cover: string
  /** Of a film. */
  poster?: string
  /** Width by height. */
  ratio: number
}

/** A result that its maker has shared. */
export interface PicturePageProps {
  imageId: Id | ShortId
  /** In wide windows, arrows lead on among the pictures that it was opened from. */
  neighbours?: readonly Id[]
}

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
    [PopupId.PicturePage]: PicturePageProps
    /** Celebrates an app that has just been published. */
    [PopupId.AppPublished]: AppPublishedProps
  }
}

/** Without an app the screen itself says what is missing, not the code that opens it. */
const addressOfTarget = ({ targetApp }: Partial<AppDetailFeedsProps>) =>
  targetApp && `/${targetApp.resource.shortId || targetApp.id}`

export const appDetailScreens: ScreenRows = {
  [PopupId.AppDetailPage]: {
    path: '/:pubId',
    tracked: {
      exposure: 'appDetail',
      page: 'app_detail',
      run: 'creator_detail',
      create: 'creator_detail',
    },
    links: { appDetail: ({ id }) => ({ pubId: id }) },
  },
  [PopupId.PicturePage]: { path: '/i/:imageId' },
  [PopupId.AppPublished]: { isWideOnly: true },
  [PopupId.AppDetail]: {
    opensOverOffers: true,
    tracked: { exposure: 'appDetail', page: 'app_detail_popup', create: 'create_popup' },
  },
  [PopupId.AppSlideDetailPopup]: {
    tracked: { page: 'video_detail_popup' },
  },
  [PopupId.AppDetailFeeds]: { address: addressOfTarget },
  [PopupId.FilterVideoDetailPopup]: {
    address: addressOfTarget,
    tracked: { page: 'video_detail', run: 'detail_page_slide' },
  },
}
