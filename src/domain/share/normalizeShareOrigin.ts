const GROUPS: Partial<Record<string, string>> = {
  feed_detail: 'feed',
  feed: 'feed',
  profile_posts: 'profile',
  profile_likes: 'profile',
  profile: 'profile',
  appDetail: 'appDetail',
  topic_detail: 'topic',
  invitation: 'invitation',
}

/** The group of screens that a share started in, as events name it. */
export const normalizeShareOrigin = (origin: string): string => GROUPS[origin] ?? origin
