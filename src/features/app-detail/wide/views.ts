import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/navigation/screenRow'

export const appDetailWideViews: WideViews = {
  [PopupId.AppDetailPage]: { load: () => import('./AppPage').then(m => m.AppPage), as: 'drawer' },
}
