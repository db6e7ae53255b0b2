import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const generationWideViews: WideViews = {
  [PopupId.TaskView]: { as: 'viewer' },
  [PopupId.ResultViewer]: { as: 'viewer' },
}
