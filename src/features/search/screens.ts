import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.SearchWrapper]: object
  }
}

export const searchScreens: ScreenRows = {
  [PopupId.SearchWrapper]: {
    load: () => import('./SearchPage').then(m => m.SearchPage),
    container: 'mask',
    options: { disableMaskClose: true, maskStyle: { background: 'var(--theme-color-background)' } },
    path: '/search',
    covers: true,
    statusBar: 'dark',
    tracked: { page: 'search', run: 'search_result', appClick: 'search_result', post: 'search_result' },
  },
}
