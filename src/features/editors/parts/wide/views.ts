import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const editorPartWideViews: WideViews = {
  [PopupId.PublishApp]: { as: 'sheet' },
}
