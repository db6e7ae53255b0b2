import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/navigation/screenRow'

export const supportWideViews: WideViews = {
  [PopupId.NotFoundPage]: {
    load: () => import('#/ui-kit/feedback/NotFoundPage').then(m => m.NotFoundPage),
    as: 'page',
  },
}
