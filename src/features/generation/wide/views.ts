import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/navigation/screenRow'

export const generationWideViews: WideViews = {
  [PopupId.TaskView]: { as: 'viewer' },
  [PopupId.ResultViewer]: { as: 'viewer' },
}
