/*
 * Announces a finished video in a small notice and takes the user to it. The task store's
 * notifyTask says which video it is, and other stores say whether something more important is on
 * the screen. Pressing the button makes the task current, closes the notice and opens the task
 * view if no result screen is open.
 */
import { useEffect, useEffectEvent } from 'react'
import { useEntryStore } from '#/account/useEntryStore'
import { tracker } from '#/analytics/tracker'
import { useTaskGuideStore } from '#/domain/runs/entrance/useTaskGuideStore'
import type { RunTask } from '#/domain/runs/model/readTasks'
import { RESULT_SCREENS } from '#/domain/runs/resultScreens'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { i18n } from '#/foundation/i18n/i18n'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { openStack, usePopupStackStore } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import styles from './VideoFinishNotice.module.css'

/** Tells, wherever the user is, that a video is ready. */
export function VideoFinishNotice() {
  const task = useTaskStore(state => state.notifyTask)
  const isTipShown = useEntryStore(state => state.isShowNoEnoughTip)
  const isGuideDue = useTaskGuideStore(state => state.pictureUrl !== undefined)
  // The check-in popup hides the notice from anywhere in the stack, a result screen only from the
  // top. With an empty stack the id is undefined and matches nothing.
  const isCovered = usePopupStackStore(
    ({ stack }) =>
      stack.some(({ id }) => id === PopupId.CheckInPopup) ||
      RESULT_SCREENS.includes(stack.at(-1)?.id as PopupId),
  )
  const taskId = task?.id

  const reportShown = useEffectEvent(() => {
    if (task) tracker.action.generate_video_result_show({ app_id: nameApp(task) })
  })
  // Depends on the id, not the object: an update that replaces the task under the same id is not
  // reported as another showing.
  useEffect(() => {
    if (taskId) reportShown()
  }, [taskId])

  // The task remains in the store meanwhile, so the notice can still appear once these conditions
  // pass.
  if (!task || isTipShown || isGuideDue || isCovered) return null
  return (
    <div className={styles.notice} role="status" data-react-aria-top-layer>
      <img src={cdnImageUrl(task.images[0]?.stillUrl, { resize: '300' })} alt="" />
      <div className={styles.words}>
        <p className={styles.title}>{i18n.get('Generate_Video_Finish_Notify 1')}</p>
        <p className={styles.text}>{i18n.get('Generate_Video_Finish_Notify 2')}</p>
      </div>
      <Button size="small" onClick={() => watch(task)}>
        {i18n.get('Generate_Video_Finish_Notify_Button')}
      </Button>
    </div>
  )
}

/**
 * Prefers the app's short id, then the maker's id. A task without images gives an empty string.
 */
const nameApp = ({ images: [image] }: RunTask) => image?.appInfo?.shortId || (image?.makerId ?? '')

function watch({ id }: RunTask) {
  tracker.action.generate_video_result_check({ task_id: id })
  useTaskStore.setState({ currentTaskId: id })
  useTaskStore.getState().closeNotifyIfExist(id)
  const { stack } = usePopupStackStore.getState()
  // The whole stack is searched, so a result screen lying under another popup also prevents a
  // second one from being opened.
  if (!stack.some(popup => RESULT_SCREENS.includes(popup.id))) {
    openStack(PopupId.TaskView)
  }
}
