import type { LiveApp } from '#/domain/apps/liveApps'
import type { AppCardData } from '#/domain/apps/model/appCards'
import type { PosterScale } from '#/domain/apps/model/resultSize'
import type { Publication } from '#/foundation/api/records/apps'
import type { ApplicationId, Id, PostId, ShortId, TaskId, UserId } from '#/foundation/api/records/common'
import type { Author } from '#/foundation/api/records/people'
import type { Post } from '#/foundation/api/records/posts'
import type { ResultImage } from '#/foundation/api/records/tasks'

type OwnResult = Pick<ResultImage, 'appId' | 'pubId' | 'appInfo'> & {
  stillUrl: string
  isVideo: boolean
  task: { id: TaskId }
}

export type ShareKind = 'post' | 'topic' | 'image' | 'app' | 'profile' | 'invitation' | 'faceswap'

/** What a share is about: the ids that lead to it, what a poster shows of it, and where it came from. */
export interface ShareSubject {
  /** Where the share was started. */
  shareOrigin?: string
  postId?: PostId | ShortId
  topicId?: Id | ShortId
  imageId?: Id | ShortId
  faceSwapId?: Id
  /** The long id of the post, picture, topic or app; counts and events go by it. */
  longId?: Id
  /** The app that made it. */
  appId?: ApplicationId
  shortId?: ShortId
  /** Whose it is. */
  userId?: UserId
  imageSrc?: string
  scale?: PosterScale
  appData?: AppCardData
  /** The app that made what is shared; downloads count against it. */
  madeWith?: LiveApp
  userInfo?: Partial<Author>
  /** One of the user's own results: it can be deleted there. */
  result?: OwnResult
  isCoverImage?: boolean
  hiddenDeleteBtn?: boolean
  withoutWatermark?: boolean
  /** The sheet opens after a download. */
  downloadTrigger?: boolean
  allowReport?: boolean
  /** Who sees the user's own app; the sheet offers to change it. */
  visibility?: Publication['visibility']
  traceId?: string
  ability_name?: string
  user_scene?: string
  /** Of a profile. */
  avatarUrl?: string
  name?: string
  desc?: string
  postTotal?: number
  apps?: number
  likes?: number
  /** Of a topic. */
  posts?: Post[]
}

export interface ShareOptions extends ShareSubject {
  /** "poster" opens the sheet in the Android app; everything else copies the link. */
  shareWay?: string
  /** The app or, in its link, the short one. */
  id?: Id | ShortId
  resId?: Id
  short_id?: ShortId
  entry_point?: string
  tagId?: string
  traceInfo?: string
  rec_trace?: string
  is_ai_video?: number
  /** The link has been copied. */
  success?: () => void
  fail?: () => void
  /** The share has been counted. */
  inEffect?: () => void
}

/** What the sheet and the poster are opened with. */
export interface ShareDetail extends ShareSubject {
  type: ShareKind
  /** A line of text and, below it, the link. */
  shareUrl: string
  /** The entrance that offered to share with friends; it has events of its own. */
  launchKey?: string
}
