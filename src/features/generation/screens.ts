import { parseTaskRoute } from '#/analytics/context/trackRecorder'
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
  }
}

export const generationScreens: ScreenRows = {
  [PopupId.AppResult]: {
    load: () => import('./wait/AppResult').then(m => m.AppResult),
    container: 'fullPage',
    statusBar: 'light',
    tracked: { page: 'task_result', run: 'task_list' },
  },
  [PopupId.TaskView]: {
    load: () => import('./result/TaskView').then(m => m.TaskView),
    container: 'mask',
    options: { maskStyle: { background: 'transparent' } },
    address: parseTaskRoute,
    covers: true,
    statusBar: 'light',
    tracked: { exposure: 'taskView', page: 'task', run: 'task_list', appClick: 'task_list' },
    links: { TaskList: ({ id }) => ({ taskId: id }) },
  },
  [PopupId.TaskAction]: {
    load: () => import('./tasks/TaskAction').then(m => m.TaskAction),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
  [PopupId.FilterCustomPopup]: {
    load: () => import('./albums/IDPhotoWishes').then(m => m.IDPhotoWishes),
    container: 'mask',
    options: { disableMaskClose: true, maskStyle: { background: 'transparent' } },
  },
  [PopupId.VideoResolutionPopup]: {
    load: () => import('./result/VideoResolutionSheet').then(m => m.VideoResolutionSheet),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false, maskStyle: { background: 'transparent' } },
  },
}
