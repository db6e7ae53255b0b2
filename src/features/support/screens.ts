/*
 * Merges the parameter types of these screens into the shared ScreenParams interface, and lists
 * the screens that have a path or a rule of their own.
 */
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { DeleteConfirmProps } from './DeleteConfirm'
import type { IFramePopupProps } from './IFramePopup'
import type { NFBPopupProps } from './NFBPopup'
import type { ReportContentPopupProps } from './ReportContentPopup'

/**
 * The imports above make this file a module; without them this block would declare a new module
 * instead of extending the existing one.
 */
declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.ReportContentPopup]: ReportContentPopupProps
    [PopupId.NFBPopup]: NFBPopupProps
    [PopupId.DeleteConfirm]: DeleteConfirmProps
    /**
     * `object` marks a screen that asks for no particular parameter.
     */
    [PopupId.FAQPopup]: object
    [PopupId.IFramePopup]: IFramePopupProps
    [PopupId.TermsOfService]: object
    [PopupId.PrivacyPolicy]: object
    [PopupId.NotFoundPage]: object
  }
}

export const supportScreens: ScreenRows = {
  [PopupId.NotFoundPage]: { path: '/error' },
  [PopupId.TermsOfService]: { opensOverOffers: true },
  [PopupId.PrivacyPolicy]: { opensOverOffers: true },
}
