/*
 * Maps popup ids to the way each social popup is loaded and framed on a phone. Each `load` is a
 * dynamic import, so the code of a popup is fetched when it is asked for and not with this table.
 * The imports pick a named export, because `load` has to resolve to the component itself and not
 * to its module.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

/**
 * Full pages here also set `covers`, and the `mask` dialogs are centred. A new entry of either
 * kind should follow its siblings.
 */
export const socialPhoneViews: PhoneViews = {
  [PopupId.PersonalPopup]: {
    load: () => import('./profile/page/PersonalPopup').then(m => m.PersonalPopup),
    container: 'fullPage',
    covers: true,
  },
  [PopupId.CancelFollowPopup]: {
    load: () => import('./follow/CancelFollowPopup').then(m => m.CancelFollowPopup),
    container: 'mask',
    options: { center: true },
  },
  [PopupId.PostDetail]: {
    // Differs from the other pages: it has its own container, does not set `covers`, and asks for
    // a dark status bar.
    load: () => import('./posts/PostDetail').then(m => m.PostDetail),
    container: 'zoomPage',
    statusBar: 'dark',
  },
  [PopupId.PostAction]: {
    // The sheet shows different rows for one's own posts and those of others, so its height
    // follows its content.
    load: () => import('./posts/PostAction').then(m => m.PostAction),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
  [PopupId.PostDeleteConfirm]: {
    load: () => import('./posts/PostDeleteConfirm').then(m => m.PostDeleteConfirm),
    container: 'mask',
    options: { center: true },
  },
  [PopupId.PostEditor]: {
    // The question before publishing comes along: the line may die while somebody writes.
    load: () =>
      Promise.all([import('./posts/PostEditor'), import('./posts/PublishPrivacy')]).then(
        ([{ PostEditor }]) => PostEditor,
      ),
    container: 'fullPage',
    covers: true,
  },
  [PopupId.PublishPrivacy]: {
    load: () => import('./posts/PublishPrivacy').then(m => m.PublishPrivacy),
    container: 'mask',
    options: { center: true },
  },
  [PopupId.LikeInfo]: {
    load: () => import('./posts/LikeInfo').then(m => m.LikeInfo),
    container: 'mask',
    options: { center: true },
  },
  [PopupId.MessageList]: {
    load: () => import('./messages/MessageList').then(m => m.MessageList),
    container: 'fullPage',
    covers: true,
  },
  [PopupId.FollowPopup]: {
    load: () => import('./follow/FollowPopup').then(m => m.FollowPopup),
    container: 'fullPage',
    covers: true,
  },
}
