import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/navigation/screenRow'

export const commerceWideViews: WideViews = {
  [PopupId.DailyTask]: { as: 'side' },
}
