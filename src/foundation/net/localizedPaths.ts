// An id holds a digit, which sets it apart from the words that stand in the same place.
const ID = '[^/?]*\\d[^/?]*'
/**
 * Not anchored, so the pattern may match anywhere in the address, like the plain texts below. The
 * id ends at a slash or a question mark: `/api/resources/v1/posts/<id>` fits `posts/12` but not
 * `posts/home?page=2`, whose digit belongs to the query.
 */
const withId = (path: string) => new RegExp(path.replaceAll('<id>', ID))

/** Paths whose replies hold content in the user's language. A text matches every path that contains it. */
export const LOCALIZED_PATHS: (string | RegExp)[] = [
  'api/community/v1/publications/recommends/v2',
  'api/resources/v1/images',
  'api/community/v1/incentives/rank-table',
  'api/community/v1/publications/applications',
  'api/resources/v1/topics/pubs',
  withId('/api/resources/v1/topics/<id>/pub-apps'),
  withId('/api/resources/v1/topics/info/<id>'),
  'api/community/v1/publications/',
  'api/resources/v1/applications',
  '/api/resources/v2/applications/home',
  '/api/resources/v1/applications/home',
  '/api/resources/v1/applications/pins',
  'api/community/v1/publications/labels',
  'api/community/v1/search',
  '/api/community/v2/search',
  'api/resources/v2/product',
  '/api/resources/v1/canvas-templates',
  'api/resources/v1/vavuze',
  '/api/resources/v1/posts/list',
  '/api/resources/v1/posts/info',
  withId('/api/resources/v1/posts/<id>'),
  '/api/resources/v1/subject/list',
  withId('/api/resources/v1/subject/info/<id>'),
  withId('/api/resources/v1/subject/<id>/(post|config-apps)'),
  '/api/resources/v1/subject/imageIds',
  'api/resources/v1/preference',
  '/api/resources/v2/preference/list',
  'api/resources/v1/control_net',
  '/api/interaction/v1/message/list',
  '/api/resources/v1/task/task-pend/list',
  /\/api\/community\/v1\/translation\/[^/]+\/[^/]+/,
  '/api/resources/v1/capability/collection/list',
  withId('/api/resources/v1/capability/collection/<id>/(template|app)/list'),
  '/api/resources/v1/user-scene',
  '/api/resources/v1/capability/banners/list',
  '/api/resources/v1/template',
  '/api/ai-hub-server/conversation',
  '/api/ai-hub-server/chatbot',
  '/api/resources/v1/action-template/list',
]

/**
 * A plain text covers everything beneath it: 'api/resources/v1/images' also takes in
 * `/api/resources/v1/images/generate`. A short new entry can therefore reach more paths than
 * meant. The expressions must stay without the g flag, since `test` would then go on from its last
 * match and give changing answers for the same address.
 */
export const isLocalizedPath = (url: string): boolean =>
  LOCALIZED_PATHS.some(path => (typeof path === 'string' ? url.includes(path) : path.test(url)))
