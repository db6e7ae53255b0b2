/*
 * Ties popup ids to what a phone layout needs to show them: a loader for the component, the
 * container around it and that container's options. Loaders are dynamic imports, so a view's code
 * need not load until its loader runs, and `then` picks the one named export out of the module.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

export const supportPhoneViews: PhoneViews = {
  [PopupId.NotFoundPage]: {
    load: () => import('#/ui-kit/feedback/NotFoundPage').then(m => m.NotFoundPage),
    container: 'fullPage',
  },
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
    // This view, the terms and the privacy policy come from the same module, so the first of them
    // to open loads the code for all three.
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
  },
  [PopupId.PrivacyPolicy]: {
    load: () => import('./documentPages').then(m => m.PrivacyPolicy),
    container: 'fullPage',
  },
}
