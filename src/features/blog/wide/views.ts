import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const blogWideViews: WideViews = {
  [PopupId.BlogPage]: { as: 'whole' },
}
