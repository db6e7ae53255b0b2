/*
 * Ties the popups of the generation feature to the props they take and to their settings in
 * navigation. The types are merged into the shared ScreenParams and vanish at run time, while
 * generationScreens is a real value holding rows for just some of the same ids.
 */
import { parseTaskRoute } from '#/analytics/context/trackRecorder'
import type { SaveOrigin } from '#/domain/runs/actions/saveResult'
import type { Result } from '#/domain/runs/model/readResult'
import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { IDPhotoWishesProps } from './albums/IDPhotoWishes'
import type { TaskViewProps } from './result/TaskView'
import type { VideoResolutionSheetProps } from './result/VideoResolutionSheet'
import type { TaskActionProps } from './tasks/TaskAction'
import type { AppResultProps } from './wait/AppResult'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.AppResult]: AppResultProps
    [PopupId.TaskView]: TaskViewProps
    [PopupId.TaskAction]: TaskActionProps
    [PopupId.FilterCustomPopup]: IDPhotoWishesProps
    [PopupId.VideoResolutionPopup]: VideoResolutionSheetProps
    /** Results of one list, beginning with this one. */
    [PopupId.ResultViewer]: { images: Result[]; imageId: Id; origin?: SaveOrigin }
  }
}

/**
 * In the TaskView row, a TaskList link has its id renamed to the prop the screen takes: { id: '42'
 * } becomes { taskId: '42' }.
 */
export const generationScreens: ScreenRows = {
  [PopupId.ResultViewer]: { isWideOnly: true },
  [PopupId.AppResult]: {
    tracked: { page: 'task_result', run: 'task_list' },
  },
  [PopupId.TaskView]: {
    address: parseTaskRoute,
    tracked: { exposure: 'taskView', page: 'task', run: 'task_list', appClick: 'task_list' },
    links: { TaskList: ({ id }) => ({ taskId: id }) },
  },
}
