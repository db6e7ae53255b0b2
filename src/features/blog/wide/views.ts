import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/navigation/screenRow'

export const blogWideViews: WideViews = {
  [PopupId.BlogPage]: { as: 'whole' },
}
