import { keepText } from '#/foundation/storage/plainStorage'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'

const FIRST_VIEW_LENGTH = 4

/** The kind of page that a visit landed on. */
type BasePage =
  | 'home'
  | 'post_landing_page'
  | 'profile'
  | 'search_result'
  | 'topic'
  | 'topic_app'
  | 'image'
  | 'faceswap_detail'
  | 'creator_detail'

const LANDING_PAGES: [RegExp, BasePage][] = [
  [/\/post\/./, 'post_landing_page'],
  [/\/user\/./, 'profile'],
  [/\/search/, 'search_result'],
  [/\/tag\/./, 'topic'],
  [/\/tag-app\/./, 'topic_app'],
  [/\/i\/./, 'image'],
  [/\/faceswap\/./, 'faceswap_detail'],
  [/^\/(?=[^/]*\d)[^/]{4,6}(\/|$)/, 'creator_detail'],
]

export function initBasePage(): BasePage {
  const { pathname } = window.location
  return LANDING_PAGES.find(([pattern]) => pattern.test(pathname))?.[1] ?? 'home'
}

export function landingOrigin(): 'share' | 'none' {
  return new URLSearchParams(window.location.search).get('source') === 'share' ? 'share' : 'none'
}

type VisitIndex = { firstView?: boolean; sort?: number }

/** Where an item stands in the feed that shows it. */
function visitIndex(list: string[], id: string): VisitIndex {
  const index = list.indexOf(id)
  return index < 0 ? {} : { firstView: index < FIRST_VIEW_LENGTH, sort: index + 1 }
}

/** Where a run starts. It goes with the run from the press to its last event. */
export interface RunStart extends RunOrigin, Locations {
  /** The label whose feed is shown. */
  tag_id: string
  /** The kind of background that a tool was given. */
  image_type?: string
  /** Where a result was made sharper. */
  enhancementLocation?: string
}

export type RunOrigin = {
  /** The page or the popup, as runs name it. */
  generateLocation: string
  /** The kind of view that the button stands in. */
  generatePlace: string
  /** Whether it repeats an earlier run: "recreate" or "create". */
  isRegenerate: string
}

export interface Locations {
  location: string
  location1: string
  location2: string
}

const oneTimeValues = new Map<string, string>()

/**
 * What holds for the whole page, for the events of all its screens: its address, tab and label, and how the visit began.
 * What belongs to a screen comes from `useTrackingParams`, what belongs to a run from `taskContexts`.
 */
export const trackRecorder = {
  source: {
    basePage: initBasePage(),
    /** The present tab page, a `PageKey`. */
    tabPage: '',
    location: '',
    location1: '',
    location2: '',
    withShare: landingOrigin() === 'share',
    /** The label chosen in the phone's feed. */
    labelId: '',
    labelName: '',
  },
  /** How the latest run was started, for visits and screenshots that belong to none. No run reads it. */
  latestRun: { generateLocation: '', generatePlace: '', isRegenerate: '' } as RunOrigin,
  /** What the present feeds show, in their order. */
  allTagAppList: [] as string[],
  allTagPostList: [] as string[],

  /** Keeps a value for the next who asks for it. */
  saveOneTime(key: string, value: string): void {
    oneTimeValues.set(key, value)
  },
  getOneTime(key: string): string {
    const value = oneTimeValues.get(key) ?? ''
    oneTimeValues.delete(key)
    return value
  },

  noteRun(start: Partial<RunOrigin>): void {
    trackRecorder.latestRun = { ...trackRecorder.latestRun, ...start }
  },

  getAppVisitIndex: (appId: string): VisitIndex => visitIndex(trackRecorder.allTagAppList, appId),
  getPostVisitIndex: (postId: string): VisitIndex => visitIndex(trackRecorder.allTagPostList, postId),
}

declare global {
  interface Window {
    debugTrack?: typeof trackRecorder
  }
}
window.debugTrack = trackRecorder

/** The path of the task list, below the place where the user is. */
export function parseTaskRoute(): string {
  const { location1 } = trackRecorder.source
  return location1 ? `/${location1}/task` : '/task'
}

/** Remembers the label on or around which the user clicked, for the visit that follows. */
export function captureLabelFromClick({ target }: { target: EventTarget | null }): void {
  const element = target instanceof Element ? target.closest<HTMLElement>('[data-label-id]') : null
  const { labelId = '', labelName = '' } = element?.dataset ?? {}
  trackRecorder.source.labelId = labelId || (labelName === 'All' ? 'All' : '')
  trackRecorder.source.labelName = labelName
  keepText(sessionStorage, SESSION_KEYS.APP_DETAIL_LABEL, 'label')
}

export function currentLocations(): Locations {
  const { location, location1, location2 } = trackRecorder.source
  return { location, location1, location2 }
}
