import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const chatbotWideViews: WideViews = {
  [PopupId.CharactersPage]: { as: 'whole' },
}
