import type { AppCardData } from '#/domain/apps/model/appCards'
import type { PostView } from '#/domain/posts/model/postResources'
import type { Result } from '#/domain/runs/model/readResult'
import type { Id, UserId } from '#/foundation/api/records/common'
import type { PublicUser } from '#/foundation/api/records/people'
import type { UserBanner } from '#/foundation/api/records/posts'
import type { PagedList } from '#/foundation/state/pagedList'

export type ProfileOwner = Partial<PublicUser>

export interface ProfileInfo {
  /** Somebody else looks at the profile. */
  isVisitor: boolean
  /** Whose profile it is. */
  userIdParam: UserId
  currentUserInfo: ProfileOwner
}

export interface LikedApps {
  /** An app that is liked no more stays until the list is loaded anew: the heart can be given back. */
  list: PagedList<AppCardData>
  getLikeApp: (isReset?: boolean) => Promise<void>
  /** Brings in what was liked elsewhere. */
  update: () => Promise<void>
}

/** 0: everybody sees the apps, 10: only their creator. */
export type Visibility = 0 | 10

export interface PublishedApps {
  currentVisibility: Visibility
  /** Pinned apps come first. */
  publicList: PagedList<AppCardData>
  privateList: PagedList<AppCardData>
  setVisibility: (visibility: Visibility) => void
  getPostApp: (isReset?: boolean, visibility?: Visibility) => Promise<void>
  /** Loads the lists that were shown anew, after an app was published or has changed hands. */
  reload: () => void
}

export interface Posts {
  list: PagedList<PostView>
  fetchPost: (isReset?: boolean) => Promise<void>
}

export interface LikedPosts {
  list: PagedList<PostView>
  fetchLikePost: (isReset?: boolean) => Promise<void>
  /** Brings in what was liked elsewhere. */
  update: () => Promise<void>
}

/** Results of the owner. */
export interface DraftImages {
  list: PagedList<Result>
  fetchDraftImage: (isReset?: boolean) => Promise<void>
  /** The results leave at once, and come back to their places when the server refuses. Answers whether they are gone. */
  deleteDraftImage: (imageIds: Id[]) => Promise<boolean>
  /** Brings in what was made or deleted elsewhere. */
  update: () => Promise<void>
}

/** All hearts that somebody's apps and posts have got. */
export const sumLikes = ({ favoredTotal = 0, postLikedTotal = 0 }: Partial<UserBanner>): number =>
  favoredTotal + postLikedTotal

/** Of the owner no more is known than what led to the profile. */
export const isOwnerToCome = ({
  userInfoLoading,
  userInfoProblem,
}: Pick<PersonalState, 'userInfoLoading' | 'userInfoProblem'>): boolean =>
  userInfoLoading || userInfoProblem !== undefined

export interface PersonalState {
  initInfo: ProfileInfo
  dataBanner: UserBanner | undefined
  /** The last request for them failed. */
  isBannerFailed: boolean
  userInfoLoading: boolean
  /** Why the owner's record could not be had. */
  userInfoProblem: string | undefined
  postApp: PublishedApps
  likeApp: LikedApps
  likePost: LikedPosts
  /** Among the likes, the posts are shown and not the apps. */
  showsLikedPosts: boolean
  posts: Posts
  draftImage: DraftImages

  fetchBanner: () => Promise<void>
  /** Loads the owner's record and finds out whether the viewer is the owner. */
  fetchUserInfo: () => Promise<void>
  updateUserInfo: (patch: ProfileOwner) => void
  setInitInfo: (patch: Partial<ProfileInfo>) => void
}

/** How a part of the store reads and changes itself. */
export interface PartAccess<Part> {
  read: () => Part
  change: (patch: Partial<Part>) => void
  getStore: () => PersonalState
}
