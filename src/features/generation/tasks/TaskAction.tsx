import { tracker } from '#/analytics/tracker'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { usePopupStackStore } from '#/mobile/navigation/usePopupStackStore'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { showDeleteConfirm } from '#/ui-kit/feedback/showDeleteConfirm'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './TaskAction.module.css'
import type { TaskImage } from './useTaskList'
import { useTaskStore } from './useTaskStore'

const ICON_PX = 24
const TRACKED_IMAGE = { image_type: 'result_image', location: 'tasklist' }

export interface TaskActionProps {
  /** The picture that is shown. */
  imageInfo: TaskImage
  /** There is something to download. */
  taskSuccess: boolean
  /** Opened under the result of a run instead of in the list of tasks. */
  inResult: boolean
  downloadFunc: () => void
}

const close = (id = PopupId.TaskAction) => usePopupStackStore.getState().popStack(id)

/** What else one can do with a result. */
export function TaskAction({ imageInfo, taskSuccess, inResult, downloadFunc }: TaskActionProps) {
  const task = imageInfo.relatedTask

  function askToDelete() {
    tracker.action.image_delete_click(TRACKED_IMAGE)
    void showDeleteConfirm({
      title: i18n.get(task.isVideoResult ? 'VideoDelete_OneVideo_Popup' : 'ImageDelete_OneImage_Popup'),
      subTitle: i18n.get('ImageDelete_MoreImages_Popup_Text2'),
      onOk: () => void deleteTask(),
    })
  }

  async function deleteTask() {
    if (imageInfo.isCoverImage) {
      Toast.error(i18n.get('ImageDelete_CoverImageDelete_Toast'))
      return
    }
    const problem = await useTaskStore.getState().deleteTasks([task.id])
    await close()
    if (problem !== undefined) {
      Toast.error(i18n.get('ImageDelete_DeleteFailure_Toast'))
      return
    }
    tracker.action.image_delete_success(TRACKED_IMAGE)
    Toast.success(i18n.get('Tasklist_DeleteSuccessful_Toast'))
    // Nothing is left to show.
    if (!useTaskStore.getState().currentTaskId) await close(inResult ? PopupId.AppResult : PopupId.TaskView)
  }

  return (
    <>
      <SheetHeader title={i18n.get('Business_More_Action')} onClose={() => void close()} />
      <div className={styles.rows}>
        {taskSuccess && (
          <button type="button" className={styles.row} onClick={downloadFunc}>
            <SvgIcon icon="base-download" size={ICON_PX} />
            {i18n.get('Tasklist_More_Download_Button')}
          </button>
        )}
        <button type="button" className={styles.row} onClick={askToDelete}>
          <SvgIcon icon="base-delete" size={ICON_PX} />
          {i18n.get('Tasklist_More_Delete_Button')}
        </button>
      </div>
    </>
  )
}
