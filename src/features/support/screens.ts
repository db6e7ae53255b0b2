import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { DeleteConfirmProps } from './DeleteConfirm'
import type { IFramePopupProps } from './IFramePopup'
import type { NFBPopupProps } from './NFBPopup'
import type { ReportContentPopupProps } from './ReportContentPopup'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.ReportContentPopup]: ReportContentPopupProps
    [PopupId.NFBPopup]: NFBPopupProps
    [PopupId.DeleteConfirm]: DeleteConfirmProps
    [PopupId.FAQPopup]: object
    [PopupId.IFramePopup]: IFramePopupProps
    [PopupId.TermsOfService]: object
    [PopupId.PrivacyPolicy]: object
  }
}

export const supportScreens: ScreenRows = {
  [PopupId.ReportContentPopup]: {
    load: () => import('./ReportContentPopup').then(m => m.ReportContentPopup),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false },
  },
  [PopupId.NFBPopup]: {
    load: () => import('./NFBPopup').then(m => m.NFBPopup),
    container: 'mask',
    options: { maskStyle: { background: 'rgba(0, 0, 0, 0.23)' } },
  },
  [PopupId.DeleteConfirm]: {
    load: () => import('./DeleteConfirm').then(m => m.DeleteConfirm),
    container: 'mask',
    options: { center: true },
  },
  [PopupId.FAQPopup]: {
    load: () => import('./documentPages').then(m => m.FAQPopup),
    container: 'fullPage',
  },
  [PopupId.IFramePopup]: {
    load: () => import('./IFramePopup').then(m => m.IFramePopup),
    container: 'zoomPage',
  },
  [PopupId.TermsOfService]: {
    load: () => import('./documentPages').then(m => m.TermsOfService),
    container: 'fullPage',
    opensOverOffers: true,
  },
  [PopupId.PrivacyPolicy]: {
    load: () => import('./documentPages').then(m => m.PrivacyPolicy),
    container: 'fullPage',
    opensOverOffers: true,
  },
}
