import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/navigation/screenRow'

export const editorPartWideViews: WideViews = {
  [PopupId.PublishApp]: { as: 'sheet' },
}
