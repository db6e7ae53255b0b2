import type { PopupId } from '#/foundation/popupIds'
import { createHandle } from '#/foundation/util/createHandle'

/** How events name a screen. Where a name is missing, they name the page below it. */
export interface ScreenNames {
  /** As a page that was seen for a while. */
  exposure?: string
  /** In the way of the user through the pages. */
  page?: string
  /** As the place where a run starts. */
  run?: string
  /** As the place where an app was tapped. */
  appClick?: string
  /** As the place of a list. */
  list?: string
  /** As the place from which a post was opened. */
  post?: string
  /** As the place where Create was pressed. */
  create?: string
}

/** The rows of the screens hold the names. */
export const screenNames = createHandle<{ of: (id: PopupId) => ScreenNames }>('screenNames')
