/*
 * Follows one background run by its trace id and shows the finished picture with ways to save and
 * share it. The task is read from the shared task store, so this popup changes as the store does:
 * waiting, then either the picture or a message and its own closing. It starts no run itself.
 */
import { useEffect } from 'react'
import { trackScreenPrint } from '#/account/trackScreenPrint'
import { saveResult } from '#/domain/runs/actions/saveResult'
import { openResultPoster, shareResult } from '#/domain/runs/actions/shareResult'
import { TaskEntranceButton } from '#/domain/runs/entrance/TaskEntranceButton'
import { TaskState } from '#/domain/runs/model/taskTypes'
import { useServerWord } from '#/domain/runs/tasks/useServerWord'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { useScreenshotAnswer } from '#/domain/share/useScreenshotAnswer'
import type { TraceId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { errorText } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { FinishedPicture } from '../result/FinishedPicture'
import { ToolWait } from '../result/ToolWait'
import { CompareFrame } from '../tools/CompareFrame'

export interface BackgroundResultProps {
  traceId: TraceId
  /** The address of what gets the background: it stays in sight. */
  cutOut?: string
}

const close = () => void popStack(PopupId.AiBackgroundResult)

/** Waits for somebody's new background, and shows it. The editor stays below with all that was chosen. */
export function BackgroundResult({ traceId, cutOut }: BackgroundResultProps) {
  // Undefined as long as the store knows no such task. That counts as waiting, not as failure.
  const task = useTaskStore(({ tasks }) => tasks.find(each => each.traceId === traceId))
  const hasFailed = task?.state === TaskState.FAILURE
  // Comparing with true turns a missing task into a plain false.
  useServerWord(task, task?.isDone === true)
  useScreenshotAnswer(() => trackScreenPrint(traceId))

  // An effect, because a toast and a closing popup are side effects that must not happen while
  // rendering. The message is made from the task's response code before the popup goes.
  useEffect(() => {
    if (!hasFailed) return
    Toast.error(errorText(task?.respCode))
    close()
  }, [hasFailed, task])

  // A failed task comes through here too, so the wait view is what stands behind the toast until
  // the popup has closed.
  if (!task?.isSuccess) {
    return (
      <>
        <ToolWait task={task} traceId={traceId} onLeave={close} />
        {cutOut && <CompareFrame photo={cutOut} isSmall />}
      </>
    )
  }
  // The run's first image is the one shown, saved and shared.
  const [image] = task.images
  // Shared by the picture's own save control and the large download button, so both do the same.
  const save = () => void saveResult(image)

  // The action for making another one only closes this popup: it leads back to the editor, where
  // the choices can be changed and sent again.
  return (
    <FinishedPicture
      image={image}
      origin="backgroundResult"
      userScene="dress_up"
      abilityName="change_background"
      onBack={close}
      onSave={save}
      headerEnd={<TaskEntranceButton />}
      actions={[
        { icon: 'base-reGenerate', text: i18n.get('ResultPage_Recreate_Button'), onClick: close },
        { icon: 'base-link', text: i18n.get('Business_Share_Copy'), onClick: () => shareResult(image) },
        {
          icon: 'base-image',
          text: i18n.get('Business_Share_Gen_Poster'),
          onClick: () => void openResultPoster(image, 'gen_popup'),
        },
      ]}
    >
      <Button type="dark_primary" size="large" block icon="base-download" onClick={save}>
        {i18n.get('Business_Download_Action')}
      </Button>
    </FinishedPicture>
  )
}
