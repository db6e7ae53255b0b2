import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/navigation/screenRow'

export const chatbotWideViews: WideViews = {
  [PopupId.CharactersPage]: { as: 'whole' },
}
