/*
 * Pairs popup ids with a loader, a container and options, in rows typed for the navigation code.
 * Components come by dynamic import, so reading this table does not pull them in.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PopupRows } from '#/navigation/popupRow'

export const supportPopups: PopupRows = {
  [PopupId.ReportContentPopup]: {
    load: () => import('./ReportContentPopup').then(m => m.ReportContentPopup),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false },
  },
  [PopupId.DeleteConfirm]: {
    load: () => import('./DeleteConfirm').then(m => m.DeleteConfirm),
    container: 'mask',
    options: { center: true },
  },
  [PopupId.FAQPopup]: {
    load: () => import('./FAQPopup').then(m => m.FAQPopup),
    container: 'fullPage',
  },
  [PopupId.IFramePopup]: {
    load: () => import('./IFramePopup').then(m => m.IFramePopup),
    container: 'zoomPage',
  },
  [PopupId.TermsOfService]: {
    // The two policy pages are imported from modules of their own, so opening one does not ask for
    // the other.
    load: () => import('./policies/TermsOfService').then(m => m.TermsOfService),
    container: 'fullPage',
  },
  [PopupId.PrivacyPolicy]: {
    load: () => import('./policies/PrivacyPolicy').then(m => m.PrivacyPolicy),
    container: 'fullPage',
  },
}
