import type { PostView } from '#/domain/posts/model/postResources'
import { encodeSegment } from '#/foundation/api/path'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { FollowPopupProps } from './follow/FollowPopup'
import type { LikeInfoProps } from './posts/LikeInfo'
import type { PostDetailProps } from './posts/PostDetail'
import type { PostEditorProps } from './posts/PostEditor'
import type { PublishPrivacyProps } from './posts/PublishPrivacy'
import type { PersonalPopupProps } from './profile/page/PersonalPopup'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.PersonalPopup]: PersonalPopupProps
    [PopupId.CancelFollowPopup]: { confirmCallback: () => void }
    [PopupId.PostDetail]: PostDetailProps
    [PopupId.PostAction]: { post: PostView }
    [PopupId.PostDeleteConfirm]: { post: PostView }
    [PopupId.PostEditor]: PostEditorProps
    [PopupId.PublishPrivacy]: PublishPrivacyProps
    [PopupId.FollowPopup]: FollowPopupProps
    [PopupId.LikeInfo]: LikeInfoProps
    [PopupId.MessageList]: object
  }
}

export const socialScreens: ScreenRows = {
  [PopupId.PersonalPopup]: {
    load: () => import('./profile/page/PersonalPopup').then(m => m.PersonalPopup),
    container: 'fullPage',
    path: '/user/:userId/*',
    address: ({ user, tab }) => `/user/${encodeSegment(user?.userId ?? '')}/${tab ?? 'app'}`,
    covers: true,
    tracked: { exposure: 'other_personal', page: 'profile_popup.like_app', list: 'profile' },
  },
  [PopupId.CancelFollowPopup]: {
    load: () => import('./follow/CancelFollowPopup').then(m => m.CancelFollowPopup),
    container: 'mask',
    options: { center: true },
  },
  [PopupId.PostDetail]: {
    load: () => import('./posts/PostDetail').then(m => m.PostDetail),
    container: 'zoomPage',
    path: '/post/:postId',
    statusBar: 'dark',
    tracked: {
      exposure: 'postDetail',
      page: 'post_detail',
      run: 'post_detail',
      appClick: 'post_detail',
      list: 'post_detail',
    },
    links: { postDetail: ({ id }) => ({ postId: id }) },
  },
  [PopupId.PostAction]: {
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
    path: '/message',
    covers: true,
  },
  [PopupId.FollowPopup]: {
    load: () => import('./follow/FollowPopup').then(m => m.FollowPopup),
    container: 'fullPage',
    path: '/follow/:userId/*',
    address: ({ userId, pathName = 'following' }) => `/follow/${encodeSegment(userId)}/${pathName}`,
    covers: true,
  },
}
