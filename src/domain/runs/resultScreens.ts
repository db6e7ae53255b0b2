import { PopupId } from '#/foundation/popupIds'

/** Where results are shown: in the place of the waiting screen, and in the row of all tasks. */
export const RESULT_SCREENS = [PopupId.AppResult, PopupId.TaskView]
