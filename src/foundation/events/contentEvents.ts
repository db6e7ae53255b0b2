import type {
  ApplicationId,
  Id,
  PostId,
  PublicationId,
  ShortId,
  UserId,
} from '#/foundation/api/records/common'
import type { FollowType, UserInfo } from '#/foundation/api/records/people'
import type { PopupId } from '#/foundation/popupIds'
import { EventHub } from './SimpleEmitter'

/** Where a heart was given, as its event tells it. */
type LikePlace = { origin: string }

export const contentEvents = new EventHub<{
  postAdded: undefined
  postLiked: {
    postId: PostId
    isLiked: boolean
    place: LikePlace
    staysInList?: boolean
    /** The page or list that the heart was given on, where events name it. */
    location?: string
    trace_info?: string
    is_ai_video?: 0 | 1
  }

  appLiked: {
    appId: PublicationId
    appResourceId?: ApplicationId
    isLiked: boolean
    place: LikePlace
    isSearch?: boolean
    staysInList?: boolean
    isInFeed?: boolean
    trace_info?: string
    ability_name?: string
    user_scene?: string
  }
  appDeleted: { shortId: ShortId }
  /** The user no longer wants to see it in the feeds. */
  appHidden: { appId: PublicationId }
  /** Its creator lets others see it, or no longer. */
  appVisibilityChanged: { appId: PublicationId }
  appPublished: undefined

  followChanged: {
    followId: UserId
    followType: FollowType
    from?: string
    searchKeyword?: string
    traceInfo?: string
  }

  popupOpened: { type: PopupId; key: string }
  /** `key` is "clear_all" when the whole stack is cleared. */
  popupClosed: { type: PopupId; key: string }
  pageSwitched: { page: string }
  pageLabelSwitched: { page: string }
  labelChosen: { type: string; id: Id }
  bannerChanged: undefined
  /** The user may remix apps by now and doesn't know it yet. */
  remixOffered: undefined
  /** The user has changed their own profile. */
  profileSaved: Partial<UserInfo>

  /** No free message to a chatbot is left today. */
  chatbotFreeLimitReached: undefined
  emojiRunStarted: { trackId: string }
  imageDownloaded: { imageId: Id }
  /** The app's store is at work, until it has answered, whatever the answer is. */
  paymentStarted: undefined
  paymentEnded: undefined
  /**
   * The store was paid. What was bought comes in a moment. `paymentId`: it was ordered here. The server has seen it,
   * unless the store itself tells it of the payment.
   */
  paymentVerified: { sold: 'plan' | 'pack'; paymentId?: Id; isToldByStore?: boolean }
  /** The user has bought a plan or credits, and has got them. */
  purchased: undefined
  /** A file of the user has reached the server. */
  fileUploaded: undefined
}>()
