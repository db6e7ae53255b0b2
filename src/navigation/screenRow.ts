import type { ReactNode } from 'react'
import type { ScreenNames } from '#/analytics/pages/screenNames'
import type { ScreenId, ScreenParams } from './ScreenParams'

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

/** An address gives texts only. */
type Untold<Params> = {
  [Name in Needed<Params>]: Params[Name] extends string ? never : Name
}[Needed<Params>]

/** What is known of a screen whether it is built or still to come. */
export interface ScreenFacts<Params = never, LinkParams = object> {
  /**
   * Its address, such as "/post/:postId", with "?" after what may be missing. Entered there, the screen gets only the
   * parameters that the path names.
   */
  path?: [Untold<Params>] extends [never] ? string & PathWith<Needed<Params>> : never
  /** No language stands before its address. */
  isInOneLanguage?: boolean
  /** The phone has no such screen: there its address means nothing. */
  isWideOnly?: boolean
  /** Parameters that stand in the address's query, where they have a value. */
  query?: (keyof Params & string)[]
  /** Writes the address where the parameters alone don't. Without address, that of the screen below stays. */
  address?: (params: Params) => string | undefined
  /** Opens while a start-up offer holds the screen: it is one, or is opened from inside one. */
  opensOverOffers?: boolean
  tracked?: ScreenNames
  /** Names of this screen in banners and notifications, each with what their query says. */
  links?: Record<string, (query: LinkQuery) => LinkParams>
}

interface LinkQuery {
  id: string
  ids: string
}

/** The rows of one feature (`features/<name>/screens.ts`); the layouts collect them. */
export type ScreenRows = { [Id in ScreenId]?: ScreenFacts<ScreenParams[Id], ScreenParams[Id]> }

/** A screen as the running layout shows it. The stack and the links ask no more. */
export interface ScreenRow extends ScreenFacts {
  /** Answers the view, which gets the parameters that `openStack` is given. Without it the screen is still to come. */
  load?: () => Promise<(params: never) => ReactNode>
  /** Other addresses that lead here, each with the parameters that its path doesn't name. */
  alsoAt?: Record<string, object>
  /** Fills the whole screen: what lies below is not drawn meanwhile. */
  covers?: boolean
}
