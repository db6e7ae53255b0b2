import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.SearchWrapper]: { keyword?: string }
  }
}

export const searchScreens: ScreenRows = {
  [PopupId.SearchWrapper]: {
    path: '/search',
    query: ['keyword'],
    tracked: { page: 'search', run: 'search_result', appClick: 'search_result', post: 'search_result' },
  },
}
