import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/navigation/screenRow'

export const formBuilderWideViews: WideViews = {
  [PopupId.FormBuilder]: { as: 'whole' },
  [PopupId.BuildUpgrade]: { as: 'dialog' },
}
