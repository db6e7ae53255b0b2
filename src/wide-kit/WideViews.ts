import type { ComponentType, ReactNode } from 'react'
import type { ScreenId, ScreenParams } from '#/navigation/ScreenParams'

/**
 * Where a screen stands in a wide window. The first two take the place of the page before, which rests until Back; the
 * others lie over it.
 *
 * - `page`: under the bar
 * - `whole`: the whole window, with a header of its own
 * - `sheet`: 24 px from the edges
 * - `side`: a column that comes from the end of the window
 * - `dialog`: in the middle, as large as its content
 * - `foot`: at the foot of the window, where it hides nothing of the page
 * - `viewer`: the whole window at night, for pictures
 */
export type WidePlace = 'page' | 'whole' | 'sheet' | 'side' | 'dialog' | 'foot' | 'viewer'

export interface WideView<Params = never> {
  /** Without it the phone's view shows in a narrow drawer. Where the phone has none, nothing leads here yet. */
  load?: () => Promise<(params: Params) => ReactNode>
  as: WidePlace
  /** Evening light falls on its top, and on the bar until one scrolls. */
  isInEvening?: boolean
  /**
   * Stands in the bar in place of the search, beside nothing but the user. Gets the page's parameters. `null`: there is no
   * search, and all else is as it was.
   */
  BarStart?: ComponentType<Params> | null
  /** A page that Escape closes, as if it lay over the one before. */
  isOver?: boolean
  /** Other addresses that lead here, each with the parameters that its path doesn't name. */
  alsoAt?: Record<string, Partial<Params>>
}

/** How the wide layout shows the screens of one feature (`features/<name>/wide/views.ts`). Their facts stand in the rows. */
export type WideViews = { [Id in ScreenId]?: WideView<ScreenParams[Id]> }
