/*
 * Asks for confirmation, deletes the task through the task store and then tidies the popup stack.
 * The task's action popup closes whether or not the deletion worked; a result screen closes only
 * after a success that leaves the store without a current task.
 */
import { tracker } from '#/analytics/tracker'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { popStack, usePopupStackStore } from '#/navigation/popupStack'
import { showDeleteConfirm } from '#/ui-kit/feedback/showDeleteConfirm'
import type { TaskRecord } from '../model/TaskRecord'
import { RESULT_SCREENS } from '../resultScreens'
import { useTaskStore } from './useTaskStore'

const TRACKED_IMAGE = { image_type: 'result_image', location: 'tasklist' }

/** Deletes a task with its results, if the user really wants to. A result that is an app's cover must stay. */
export function askToDeleteTask(task: TaskRecord, isCoverImage = false): void {
  tracker.action.image_delete_click(TRACKED_IMAGE)
  void showDeleteConfirm({
    title: i18n.get(task.isVideoResult ? 'VideoDelete_OneVideo_Popup' : 'ImageDelete_OneImage_Popup'),
    subTitle: i18n.get('ImageDelete_MoreImages_Popup_Text2'),
    onOk: () => {
      // A cover is refused only after the user has confirmed, and the store is not touched.
      if (isCoverImage) Toast.error(i18n.get('ImageDelete_CoverImageDelete_Toast'))
      else void deleteTask(task)
    },
  })
}

async function deleteTask(task: TaskRecord) {
  // A failure arrives as a returned value; undefined means the task was deleted.
  const problem = await useTaskStore.getState().deleteTasks([task.id])
  await popStack(PopupId.TaskAction)
  if (problem !== undefined) {
    Toast.error(i18n.get('ImageDelete_DeleteFailure_Toast'))
    return
  }
  tracker.action.image_delete_success(TRACKED_IMAGE)
  Toast.success(i18n.get('Tasklist_DeleteSuccessful_Toast'))
  // Read anew after the deletion: if a task is still current, the open screen stays.
  if (useTaskStore.getState().currentTaskId) return
  // Nothing is left to show there.
  const { stack } = usePopupStackStore.getState()
  // Searches from the end of the stack, so the result screen added last is the one closed.
  const shown = stack.findLast(({ id }) => RESULT_SCREENS.includes(id))
  if (shown) await popStack(shown.id)
}
