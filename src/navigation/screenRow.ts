import type { CSSProperties, ReactNode } from 'react'
import type { ScreenNames } from '#/analytics/pages/screenNames'
import type { ScreenId, ScreenParams } from './ScreenParams'

export interface BottomSheetOptions {
  /** Lays the sheet out as a column. Default: true. */
  flex?: boolean
  /** Of the two upper corners, in pixels. Default: 24. */
  radius?: number
  /** As tall as its content, instead of always the full height. Default: false. */
  autoHeight?: boolean
  /** Can be dragged down. Default: true. */
  swipeable?: boolean
  maskStyle?: CSSProperties
  style?: CSSProperties
}

export interface MaskOptions {
  center?: boolean
  disableMaskClose?: boolean
  maskStyle?: CSSProperties
  contentStyle?: CSSProperties
}

export interface PageOptions {
  style?: CSSProperties
}

/** How a screen enters, where it sits and how it closes. Each layout has its own containers for these. */
export type ScreenPlacement =
  | { container: 'bottomSheet'; options?: BottomSheetOptions }
  | { container: 'mask'; options?: MaskOptions }
  | { container: 'blurMask' | 'fullPage' | 'leftDrawer' | 'zoomPage'; options?: PageOptions }

/** The parameters that a screen can't do without. */
type Needed<Params> = {
  [Name in keyof Params]-?: object extends Pick<Params, Name> ? never : Name
}[keyof Params]
/** A path that names all of them. */
type PathWith<Names> = (
  Names extends string
    ? (path: `${string}/:${Names}${string}`) => void
    : never
) extends (path: infer Path) => void
  ? Path
  : never

/** What is known of a screen whether it is built or still to come. */
export interface ScreenFacts<Params = never, LinkParams = object> {
  /**
   * Its address, such as "/post/:postId", with "?" after what may be missing. Entered there, the screen gets only the
   * parameters that the path names.
   */
  path?: string & PathWith<Needed<Params>>
  /** No language stands before its address. */
  isInOneLanguage?: boolean
  /** The phone has no such screen: there its address means nothing. */
  isWideOnly?: boolean
  /** Parameters that stand in the address's query, where they have a value. */
  query?: (keyof Params & string)[]
  /** Writes the address where the parameters alone don't. Without address, that of the screen below stays. */
  address?: (params: Params) => string
  tracked?: ScreenNames
  /** Names of this screen in banners and notifications, each with what their query says. */
  links?: Record<string, (query: LinkQuery) => LinkParams>
}

/** What only the phone asks of a screen. */
interface PhoneTraits {
  /** Fills the whole screen: what lies below is not drawn meanwhile. */
  covers?: boolean
  /** Opens while a start-up offer holds the screen: it is one, or is opened from inside one. */
  opensOverOffers?: boolean
  /** Of the text in the phone's status bar. By itself it is dark on pages, and stays as it is under all else. */
  statusBar?: 'light' | 'dark'
}

interface LinkQuery {
  id: string
  ids: string
}

/**
 * Everything about one screen. The view gets the parameters that `openStack` is given.
 *
 *     [PopupId.PostDetail]: {
 *       load: () => import('./PostDetail').then(m => m.PostDetail),
 *       container: 'fullPage',
 *       path: '/post/:postId',
 *     },
 *
 * Without `load` it is still to come: nothing leads to it, and its address says so.
 */
export type ScreenRow<Params = never, LinkParams = object> = ScreenFacts<Params, LinkParams> &
  PhoneTraits &
  Pick<WideView<object>, 'alsoAt'> &
  ((ScreenPlacement & { load: () => Promise<(params: Params) => ReactNode> }) | { load?: undefined })

/** The rows of one feature (`features/<name>/screens.ts`); the layouts collect them. */
export type ScreenRows = { [Id in ScreenId]?: ScreenFacts<ScreenParams[Id], ScreenParams[Id]> }

/** How the phone shows the screens of one feature (`features/<name>/phoneViews.ts`). */
export type PhoneViews = {
  [Id in ScreenId]?: PhoneTraits &
    ScreenPlacement & { load: () => Promise<(params: ScreenParams[Id]) => ReactNode> }
}

/**
 * Where a screen stands in a wide window. The first two take the place of the page before, which rests until Back; the
 * others lie over it.
 *
 * - `page`: under the bar
 * - `whole`: the whole window, with a header of its own
 * - `sheet`: 24 px from the edges
 * - `side`: a column that comes from the end of the window
 * - `dialog`: in the middle, as large as its content
 * - `viewer`: the whole window at night, for pictures
 */
export type WidePlace = 'page' | 'whole' | 'sheet' | 'side' | 'dialog' | 'viewer'

export interface WideView<Params = never> {
  /** Without it the phone's view shows in a narrow drawer. Where the phone has none, nothing leads here yet. */
  load?: () => Promise<(params: Params) => ReactNode>
  as: WidePlace
  /** A page that Escape closes, as if it lay over the one before. */
  isOver?: boolean
  /** Other addresses that lead here, each with the parameters that its path doesn't name. */
  alsoAt?: Record<string, Partial<Params>>
}

/** How the wide layout shows the screens of one feature (`features/<name>/wide/views.ts`). Their facts stand in the rows. */
export type WideViews = { [Id in ScreenId]?: WideView<ScreenParams[Id]> }
