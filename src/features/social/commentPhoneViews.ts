/*
 * Tells the phone layout how to show the comment popups: each popup id maps to a loader, a
 * container and its options. They are all bottom sheets as high as their content.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

export const commentPhoneViews: PhoneViews = {
  [PopupId.CommentFactsView]: {
    // The dynamic import puts off loading the component until `load` is called. The `then` picks
    // the named export, so the promise gives the component and not the module.
    load: () => import('./comments/CommentFactsView').then(m => m.CommentFactsView),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false },
  },
  [PopupId.CommentEditor]: {
    load: () => import('./comments/CommentEditor').then(m => m.CommentEditor),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false },
  },
  [PopupId.CommentImageSelector]: {
    load: () => import('./comments/CommentImageSelector').then(m => m.CommentImageSelector),
    container: 'bottomSheet',
    // It may lie on two sheets already.
    options: { autoHeight: true, swipeable: false, maskStyle: { background: 'var(--mask-guide)' } },
  },
  [PopupId.CommentActionSheet]: {
    load: () => import('./comments/CommentActionSheet').then(m => m.CommentActionSheet),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
}
