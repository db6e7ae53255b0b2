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
  /** Its address, such as "/post/:postId". Entered there, the screen gets only the parameters that the path names. */
  path?: string & PathWith<Needed<Params>>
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
  ((ScreenPlacement & { load: () => Promise<(params: Params) => ReactNode> }) | { load?: undefined })

/** The rows of one feature (`features/<name>/screens.ts`); the layouts collect them. */
export type ScreenRows = { [Id in ScreenId]?: ScreenFacts<ScreenParams[Id], ScreenParams[Id]> }

/** How the phone shows the screens of one feature (`features/<name>/phoneViews.ts`). */
export type PhoneViews = {
  [Id in ScreenId]?: PhoneTraits &
    ScreenPlacement & { load: () => Promise<(params: ScreenParams[Id]) => ReactNode> }
}

/** A page takes the place of the one before, which rests until Back; a drawer lies over it. */
export type WidePlace = 'page' | 'drawer'

/** How the wide layout shows the screens of one feature (`features/<name>/wide/views.ts`). Their facts stand in the rows. */
export type WideViews = {
  [Id in ScreenId]?: { load: () => Promise<(params: ScreenParams[Id]) => ReactNode>; as: WidePlace }
}
