import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const formBuilderWideViews: WideViews = {
  [PopupId.FormBuilder]: { as: 'whole' },
  [PopupId.BuildUpgrade]: { as: 'dialog' },
}
