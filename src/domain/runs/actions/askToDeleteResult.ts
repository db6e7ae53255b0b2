import { tracker } from '#/analytics/tracker'
import type { Result } from '#/domain/runs/model/readResult'
import { RESULT_SCREENS } from '#/domain/runs/resultScreens'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import type { TaskId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { popStack, usePopupStackStore } from '#/navigation/popupStack'
import { showDeleteConfirm } from '#/ui-kit/feedback/showDeleteConfirm'

const TRACKED_IMAGE = { image_type: 'result_image', location: 'tasklist' }

/** As much of a result as it takes to delete it. */
type Deletable = Pick<Result, 'isVideo'> & { isCoverImage?: boolean; task: { id: TaskId } }

/** Deletes a result with its task, if the user really wants to. One that is an app's cover must stay. */
export function askToDeleteResult({ task, isVideo, isCoverImage }: Deletable): void {
  tracker.action.image_delete_click(TRACKED_IMAGE)
  void showDeleteConfirm({
    title: i18n.get(isVideo ? 'VideoDelete_OneVideo_Popup' : 'ImageDelete_OneImage_Popup'),
    subTitle: i18n.get('ImageDelete_MoreImages_Popup_Text2'),
    onOk: () => {
      if (isCoverImage) Toast.error(i18n.get('ImageDelete_CoverImageDelete_Toast'))
      else void deleteTask(task.id)
    },
  })
}

async function deleteTask(taskId: TaskId) {
  const problem = await useTaskStore.getState().deleteTasks([taskId])
  await popStack(PopupId.TaskAction)
  if (problem !== undefined) {
    Toast.error(i18n.get('ImageDelete_DeleteFailure_Toast'))
    return
  }
  tracker.action.image_delete_success(TRACKED_IMAGE)
  Toast.success(i18n.get('Tasklist_DeleteSuccessful_Toast'))
  if (useTaskStore.getState().currentTaskId) return
  // Nothing is left to show there.
  const { stack } = usePopupStackStore.getState()
  const shown = stack.findLast(({ id }) => RESULT_SCREENS.includes(id))
  if (shown) await popStack(shown.id)
}
