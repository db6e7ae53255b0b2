/*
 * Tells for each social popup how its wide view is loaded and in which form it is shown. A view's
 * module is imported here only when its load is called.
 */
import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const socialWideViews: WideViews = {
  [PopupId.PostDetail]: {
    // The import resolves to the whole module, so the component is picked out by its name. The
    // entries below do the same.
    load: () => import('./PostPage').then(m => m.PostPage),
    as: 'whole',
    isOver: true,
  },
  [PopupId.PostEditor]: {
    // The question before publishing comes along: the line may die while somebody writes.
    load: () =>
      Promise.all([import('./PostPublishPage'), import('../posts/PublishPrivacy')]).then(
        ([{ PostPublishPage }]) => PostPublishPage,
      ),
    as: 'dialog',
  },
  [PopupId.CommentEditor]: {
    load: () => import('../comments/CommentEditor').then(m => m.CommentEditor),
    as: 'foot',
  },
  [PopupId.PicturePage]: {
    load: () => import('./PicturePage').then(m => m.PicturePage),
    as: 'sheet',
  },
  [PopupId.PersonalPopup]: {
    load: () => import('./profile/ProfilePage').then(m => m.ProfilePage),
    as: 'page',
    isInEvening: true,
  },
}
