/*
 * Gives the search screen its path and its query parameters, `keyword` and `sortType`, and adds
 * their types to the shared `ScreenParams` by declaration merging.
 */
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.SearchWrapper]: { keyword?: string; sortType?: string }
  }
}

export const searchScreens: ScreenRows = {
  [PopupId.SearchWrapper]: {
    path: '/search',
    query: ['keyword', 'sortType'],
    tracked: { page: 'search', run: 'search_result', appClick: 'search_result', post: 'search_result' },
  },
}
