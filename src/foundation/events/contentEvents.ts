import type { Application } from '#/foundation/api/records/apps'
import type { Id, ShortId } from '#/foundation/api/records/common'
import type { FollowType } from '#/foundation/api/records/people'
import type { Comment } from '#/foundation/api/records/posts'
import type { PopupId } from '#/foundation/popupIds'
import { createEventHub, payload } from './createEventHub'

/** Adds to the number an app card shows. */
type CountChange = { id: Id; count: number }

export const contentEvents = createEventHub({
  PostAdd: payload(),
  PostDelete: payload<{ postId: Id }>(),
  PostLike: payload<{
    postId: Id
    isLiked: boolean
    from?: string
    trace_info?: string
    is_ai_video?: 0 | 1
  }>(),

  AppLike: payload<{
    appId: Id
    appResourceId?: Id
    isLiked: boolean
    isSearch?: boolean
    from?: string
    trace_info?: string
    ability_name?: string
    user_scene?: string
  }>(),
  AppBlock: payload<{ appId: Id }>(),
  AppReport: payload<{ appId: Id }>(),
  AppDelete: payload<{ shortId: ShortId }>(),
  /** Its creator lets others see it, or no longer. */
  AppVisibilityChange: payload<{ appId: Id }>(),
  AppRemixPublish: payload<{ appId: Id; appInfo: Application }>(),
  incGenerateTotalNum: payload<CountChange>(),
  incDownloadTotalNum: payload<CountChange>(),
  faceswapGenerateCountSync: payload<CountChange>(),

  CommentAdd: payload<{ relatedResourceId: Id; replyId?: Id; parentId?: Id; origin?: string }>(),
  CommentDelete: payload<{ commentId: Id; relatedResourceId: Id; parentId?: Id; countdown: number }>(),
  CommentInsert: payload<{ relatedResourceId: Id; comment: Comment }>(),
  FollowChange: payload<{
    followId: Id
    followType: FollowType
    from?: string
    searchKeyword?: string
    traceInfo?: string
  }>(),

  popupOpen: payload<{ type: PopupId; key: string }>(),
  /** `key` is "clear_all" when the whole stack is cleared. */
  popupClose: payload<{ type: PopupId; key: string }>(),
  PageSwitch: payload<{ page: string }>(),
  PageLabelSwitch: payload<{ page: string }>(),
  labelSync: payload<{ type: string; id: Id }>(),
  BannerChange: payload(),

  EmojiAppGeneratingTask: payload<{ trackId: string }>(),
  ImageDownload: payload<{ imageId: Id }>(),
  ClosePublishSuccess: payload(),
  /** Listened to with `addSubscribeSuccessOnceListener`: only who asked last goes on with what it was doing. */
  SubscribeSuccess: payload(),
})
