/*
 * Asks for confirmation, deletes the task of a shared result and then closes the screens that have
 * lost their subject. The confirm dialog calls deleteTask, which works through the task store and
 * the popup stack.
 */
import { tracker } from '#/analytics/tracker'
import type { TaskRecord } from '#/features/generation/model/TaskRecord'
import type { ShareDetail } from '#/features/generation/share/shareRecords'
import { useTaskStore } from '#/features/generation/tasks/useTaskStore'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { usePopupStackStore } from '#/mobile/navigation/usePopupStackStore'
import { showDeleteConfirm } from '#/ui-kit/feedback/showDeleteConfirm'

const TRACKED_IMAGE = { image_type: 'result_image', location: 'tasklist' }

/** Deletes the task behind a shared result, if the user really wants to. */
export function askToDeleteResult(task: TaskRecord, { isCoverImage, shareOrigin }: ShareDetail): void {
  tracker.action.image_delete_click(TRACKED_IMAGE)
  void showDeleteConfirm({
    title: i18n.get(task.isVideoResult ? 'VideoDelete_OneVideo_Popup' : 'ImageDelete_OneImage_Popup'),
    subTitle: i18n.get('ImageDelete_MoreImages_Popup_Text2'),
    // A cover image is turned down only here, after the user has confirmed. A shareOrigin of
    // 'history' means the result stands in TaskView, any other in AppResult.
    onOk: () => {
      if (isCoverImage) Toast.error(i18n.get('ImageDelete_CoverImageDelete_Toast'))
      else void deleteTask(task, shareOrigin === 'history' ? PopupId.TaskView : PopupId.AppResult)
    },
  })
}

/**
 * Any value but undefined from deleteTasks counts as failure. The action sheet is popped before
 * that is checked, so both outcomes close it, but the result screen goes only after a success.
 */
async function deleteTask(task: TaskRecord, resultScreen: PopupId) {
  const problem = await useTaskStore.getState().deleteTasks([task.id])
  const { popStack } = usePopupStackStore.getState()
  await popStack(PopupId.TaskAction)
  if (problem !== undefined) {
    Toast.error(i18n.get('ImageDelete_DeleteFailure_Toast'))
    return
  }
  tracker.action.image_delete_success(TRACKED_IMAGE)
  Toast.success(i18n.get('Tasklist_DeleteSuccessful_Toast'))
  // Nothing is left to show.
  if (!useTaskStore.getState().currentTaskId) await popStack(resultScreen)
}
