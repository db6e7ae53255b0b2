/*
 * Gives the social popups their parameter types and ties some of them to web addresses. The types
 * merge into the shared ScreenParams map under their PopupId. The table below holds what each
 * addressed popup needs: its path pattern, how an address is built from parameters, and its
 * tracking names. A popup with a type but no row, such as PostDeleteConfirm, gets no path here.
 */
import type { PostView } from '#/domain/posts/model/postResources'
import { encodeSegment } from '#/foundation/api/path'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { CancelFollowPopupProps } from './follow/CancelFollowPopup'
import type { FollowPopupProps } from './follow/FollowPopup'
import type { LikeInfoProps } from './posts/LikeInfo'
import type { PostDetailProps } from './posts/PostDetail'
import type { PostEditorProps } from './posts/PostEditor'
import type { PublishPrivacyProps } from './posts/PublishPrivacy'
import type { PersonalPopupProps } from './profile/page/PersonalPopup'

/**
 * Declaration merging: it adds keys to the interface and leaves those declared elsewhere alone. A
 * key declared twice must have the same type both times, or compiling fails.
 */
declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.PersonalPopup]: PersonalPopupProps
    [PopupId.CancelFollowPopup]: CancelFollowPopupProps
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
    path: '/user/:userId/*',
    query: ['state', 'sortType', 'keyword'],
    // A user with id 42 and no tab gives /user/42/app; tab 'post' gives /user/42/post. The tab
    // goes in unencoded.
    address: ({ user, tab }) => `/user/${encodeSegment(user?.userId ?? '')}/${tab ?? 'app'}`,
    tracked: { exposure: 'other_personal', page: 'profile_popup.like_app', list: 'profile' },
  },
  [PopupId.PostDetail]: {
    path: '/post/:postId',
    tracked: {
      exposure: 'postDetail',
      page: 'post_detail',
      run: 'post_detail',
      appClick: 'post_detail',
      list: 'post_detail',
    },
    links: { postDetail: ({ id }) => ({ postId: id }) },
  },
  [PopupId.MessageList]: {
    path: '/message',
  },
  [PopupId.FollowPopup]: {
    path: '/follow/:userId/*',
    // Id 42 without a pathName gives /follow/42/following.
    address: ({ userId, pathName = 'following' }) => `/follow/${encodeSegment(userId)}/${pathName}`,
  },
}
