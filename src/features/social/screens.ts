import type { TaskImage } from '#/domain/runs/tasks/useTaskList'
import { encodeSegment } from '#/foundation/api/path'
import type { Id, PostId, UserId } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { PersonalPopupProps } from './profile/page/PersonalPopup'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.PersonalPopup]: PersonalPopupProps
    [PopupId.CancelFollowPopup]: { confirmCallback: () => void }
    [PopupId.PostDetail]: { postId: PostId }
    [PopupId.PostEditor]: {
      imageInfo: TaskImage
      abilityName?: string
      /** Of which app or post the new post is a comment. */
      commentOptions?: { relatedResourceId: Id }
    }
    [PopupId.FollowPopup]: { userId: UserId; name?: string; pathName?: 'following' | 'follower' }
    [PopupId.LikeInfo]: { username: string; count: number }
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
  // Still to come.
  [PopupId.PostDetail]: {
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
  [PopupId.PostEditor]: { covers: true },
  [PopupId.FollowPopup]: {
    path: '/follow/:userId/*',
    address: ({ userId, pathName = 'following' }) => `/follow/${encodeSegment(userId)}/${pathName}`,
  },
  [PopupId.LikeInfo]: {},
  [PopupId.MessageList]: { path: '/message' },
}
