// Posts, topics, comments, follows and messages.

import type { Label, Publication } from './apps'
import type {
  DateText,
  Day,
  Id,
  ListPage,
  PageQuery,
  PostId,
  PublicationId,
  RootPath,
  ShortId,
  TaskId,
  UserId,
} from './common'
import type { Author, FollowType, UserBrief } from './people'
import type { GalleryImage, ResultImage, ReviewInfo, Task } from './tasks'

/**
 * Every part is optional and one message may hold several, so look at each on its own. A deletion
 * brings only ids, whereas a new task comes whole, with `isHidden`, which later state changes
 * lack.
 */
export type TaskNotifyMessage = {
  taskCreate?: (Task & { isHidden: boolean })[]
  taskState?: Task[]
  taskDelete?: { taskId: TaskId }[]
  imagePublish?: ResultImage[]
  imageDelete?: { imageId: Id }[]
  unReadInfoResp?: { count: number }
  postPublish?: Post[]
}
export type Post = {
  id: PostId
  shortId: ShortId
  content: string
  contentOriginLanguage?: string /*"pt_BR"*/
  publishDate: DateText
  user: Author
  isLiked: boolean
  likeTotal: number
  shareTotal: number
  useTotal: number /*runs from it*/
  commentTotalNum: number
  aiRecTraceInfo?: string
  subjects: Label[]
  /**
   * The picture sits one level down, in `resource`. Its review figures are partial: any of them
   * may be undefined.
   */
  resources: { type: 1; resource: GalleryImage & Partial<ReviewInfo> }[]
}
export type PostBody = {
  /**
   * The type does not enforce the limit; the text has to be measured before it is sent.
   */
  content?: string /*<= 500*/
  resources: { type: 1; imageId: Id; themeColor?: string }[]
  topicIds: Id[]
  publishToComment?: boolean
  commentReq?: { objType: 11; objId: Id }
}
export type Topic = {
  id: Id
  name: string
  description: string
  image: RootPath
  top: boolean
  posts: Post[]
  allAppUseTotal: number
  publishDate: DateText
} // subject/
export type Comment = {
  id: Id
  /**
   * Typed brackets arrive as entities, so a bare "[" can only open a sticker. Typed "[hi]" comes
   * as "&#91;hi&#93;". Find the stickers before decoding the entities, or the two look the same.
   */
  content: string /*HTML-escaped, typed [ ] as &#91; &#93;, stickers "[name-A]"*/
  images: RootPath[]
  imageId?: Id
  user: UserBrief
  createDate: DateText
  likeTotal: number
  isLiked: boolean
  languageType: string /*"en_US"*/
  replyComment?: { id: Id; user: { userName: string } }
  subComments: Comment[]
  /**
   * When true, `subComments` holds only some of the answers, so its length is no count of them.
   */
  subCommentHasMore: boolean
  replyCount: number
}
export type FollowUser = Author & { id: UserId; introduce: string }
/**
 * Uses `id`, `name` and `image` where `UserBrief` has `userId`, `userName` and `userImage`;
 * convert it before passing it to code that expects an author.
 */
export type FoundUser = {
  id: UserId
  name: string
  image: string
  followType?: FollowType
  forbiddenFollow: boolean
  publishAppTotal: number
  followerTotal: number
}
export type UserBanner = Record<
  | 'followingTotal'
  | 'followerTotal'
  | 'postLikedTotal'
  | 'favoredTotal'
  | 'usedTotal'
  | 'publishedFilterTotal',
  number
>
/** May be negative: likes and followers go, too. */
export type CreatorDay = { dt: Day } & Record<'newFansCnt' | 'newRunCnt' | 'newLikedCnt', number>
/**
 * A message can outlive what it points to. A post or app that is not null may still be deleted or
 * unpublished, so check `deleted` and `state` before linking to it.
 */
type Gone = { userId: UserId; deleted: 0 | 1; state: 0 | 10 | 20 }
export type Note = {
  id: Id
  content: string
  images: RootPath[]
  deleted: 0 | 1
  /**
   * Here 0 is the good value, whereas for the `state` of posts and apps it is 10, `PUBLISHED`.
   */
  status: number /*0 normal*/
}
export type Message = {
  id: Id
  type: 1 | 2 | 3 /*like, comment, follow*/
  /**
   * Text, while `type` above is a number: `resType === 20` would never hold.
   */
  resType: '10' | '20' | '30' | '40' /*app, user, post, comment*/
  resId: Id
  readState: 0 | 1
  createDate: DateText
  from: UserBrief
  post: (Gone & { shortId: ShortId; images: RootPath[] }) | null
  publication: (Gone & { id: PublicationId; image: RootPath }) | null
  comment: Note | null
  replyComment: Note | null
  replyCommentUser: { userName: string } | null
}
export type SearchBody = Partial<
  Record<'appPageData' | 'postPageData' | 'userPageData' | 'recAppPageData' | 'recPostPageData', PageQuery>
> & {
  query: string
  /**
   * The same numbers as in `SearchTabType` of searchApi.ts; the two have to change together.
   */
  tabType: 2 | 3 | 4 /*apps, posts, users*/
  sortType: 0 | 1 | 2 /*popular, most run, new*/
}
export type SearchReply = {
  query: string /*in English*/
  appInfo: ListPage<Publication>
  postInfo: ListPage<Post>
  userInfo: ListPage<FoundUser>
  appRecommendInfo: { list: Publication[] }
  postRecommendInfo: { list: Post[] }
}
/**
 * Callers of `sendNegativeFeedback` leave out `appOrigin`; that method fills it in.
 */
export type ReportBody = {
  type: 1 | 2 | 3 | 4 /*app, user, post, picture*/
  resourceId: Id
  authorId: UserId
  feedbackType: number /*7 none*/
  reasonCode?: number
  reasonText?: string
  appOrigin: '20001'
}
