import type { ApplicationId, Id, PublicationId } from '#/foundation/api/records/common'

/** What comments hang on. */
export enum RelatedResourceType {
  Post = 5,
  /** An app, by its publication. */
  Creator = 11,
}

/** What a list of comments belongs to, and which app is concerned. */
export interface CommentTarget {
  relatedResourceId: Id
  relatedResourceType: RelatedResourceType
  /** The app, or the one that made the post's picture: the user's own pictures of it can be put into a comment. */
  relatedAppPubId?: PublicationId
  relatedAppId?: ApplicationId
  /** The app's ability, as analytics names it. */
  appCategory?: string
}
