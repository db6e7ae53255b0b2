import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/navigation/screenRow'

export const feedWideViews: WideViews = {
  [PopupId.HomePage]: { load: () => import('./HomePage').then(m => m.HomePage), as: 'page' },
}
