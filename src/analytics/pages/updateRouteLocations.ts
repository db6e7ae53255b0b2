/*
 * Turns the path of the address into the two location names kept in trackRecorder's source. The
 * language part is cut off first, then the first fitting rule gives location1, and what its
 * pattern leaves of the path picks location2. Location1 also goes to the entry store. The last
 * handled path is remembered, so repeated calls on one path change nothing.
 */
import { useEntryStore } from '#/account/useEntryStore'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import { isUrlKey } from '#/foundation/i18n/locales'

type RouteRule = {
  location1: string
  /**
   * Its match is cut off before the patterns below are tried. The exact /studio must stand above
   * the open form, which would otherwise take it and find no second location.
   */
  path: RegExp
  /** What follows decides on the second location. */
  below?: [location2: string, rest: RegExp][]
}

/**
 * One slash and exactly 19 digits, up to the end of the path.
 */
const ID = String.raw`\/\d{19}$`
/**
 * Fits an empty rest too, so /faceswap alone also gives faceswap.
 */
const ANYTHING = /^/
const NOTHING = /^$/

/** The first rule that fits a path gives its locations. */
const ROUTES: RouteRule[] = [
  { location1: 'discover', path: /^\/(explore)?$/, below: [['explore', NOTHING]] },
  { location1: 'discover', path: /^\/follow$/, below: [['follow', NOTHING]] },
  { location1: 'discover', path: /^\/like$/, below: [['like', NOTHING]] },
  { location1: 'discover', path: /^\/discover/, below: [['task', /^\/task$/]] },
  {
    location1: 'studio',
    path: /^\/(appgallery|videogallery)/,
    below: [['theme_banner_detail', new RegExp(`^${ID}`)]],
  },
  { location1: 'studio', path: /^\/emoji$/, below: [['emoji', NOTHING]] },
  { location1: 'studio', path: /^\/idPhoto$/, below: [['id_photo', NOTHING]] },
  { location1: 'studio', path: /^\/dressUp$/, below: [['dress_up', NOTHING]] },
  { location1: 'studio', path: /^\/faceswap/, below: [['faceswap', ANYTHING]] },
  { location1: 'studio', path: /^\/studio$/, below: [['theme_banner', NOTHING]] },
  { location1: 'studio', path: /^\/task$/, below: [['task', NOTHING]] },
  { location1: 'studio', path: /^\/studio/, below: [['task', /^\/task$/]] },
  { location1: 'community', path: /^\/tag$/, below: [['topic_banner', NOTHING]] },
  { location1: 'community', path: /^\/tag/, below: [['topic_detail', new RegExp(`^${ID}`)]] },
  { location1: 'community', path: /^\/community/, below: [['task', /^\/task$/]] },
  { location1: 'chatbot-message', path: /^\/chat-message/, below: [['chatbot-message', NOTHING]] },
  { location1: 'home', path: /^\/home/, below: [['home', NOTHING]] },
  {
    location1: 'profile',
    path: /^\/user\/\d{19}/,
    below: [
      ['like_filter', /^\/favorite-app/],
      ['like-post', /^\/favorite-post/],
      ['filters', /^\/app/],
      ['posts', /^\/post/],
      ['generation', /^\/drafts/],
    ],
  },
]

function withoutLanguage(path: string): string {
  // The path begins with a slash, so the first piece is empty: /zh/explore gives zh and explore,
  // and becomes /explore.
  const [, language, ...rest] = path.split('/')
  return isUrlKey(language) ? `/${rest.join('/')}` : path
}

function findLocations(path: string): { location1?: string; location2?: string } {
  const rule = ROUTES.find(route => route.path.test(path))
  if (!rule) return {}
  const rest = path.replace(rule.path, '')
  // When no pattern fits, location2 stays undefined; later rules are not tried.
  return { location1: rule.location1, location2: rule.below?.find(([, pattern]) => pattern.test(rest))?.[0] }
}

let handledPath: string | undefined

/** Names the places of the present address for events; a place without a name keeps the one before. */
export function updateRouteLocations(): void {
  const { pathname } = window.location
  if (pathname === handledPath) return
  // Has to be read before handledPath is filled, or no page would count as the first.
  const isFirst = handledPath === undefined
  handledPath = pathname

  const { source } = trackRecorder
  const isShared = isFirst && useEntryStore.getState().entryOrigin === 'share'
  const { location1, location2 } = isShared
    ? { location1: 'share', location2: 'share' }
    : findLocations(withoutLanguage(pathname))
  // /discover after /emoji has no second location of its own, so the result is discover/emoji.
  source.location1 = location1 ?? source.location1
  source.location2 = location2 ?? source.location2
  useEntryStore.setState({ location1: source.location1 })
}
