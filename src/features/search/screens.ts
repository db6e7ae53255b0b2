import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.SearchWrapper]: object
  }
}

/** Still to come. */
export const searchScreens: ScreenRows = {
  [PopupId.SearchWrapper]: {
    path: '/search',
    covers: true,
    tracked: { page: 'search', run: 'search_result', appClick: 'search_result', post: 'search_result' },
  },
}
