import { type SyntheticEvent, useEffect, useEffectEvent, useRef, useState } from 'react'
import { trackScreenPrint } from '#/account/trackScreenPrint'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import { tracker } from '#/analytics/tracker'
import type { PhotoTool } from '#/domain/runs/model/studioTools'
import { readTaskTime } from '#/domain/runs/model/taskDisplay'
import { TaskState } from '#/domain/runs/model/taskTypes'
import { saveResult } from '#/domain/runs/saveResult'
import type { RefusedRun } from '#/domain/runs/start/RunAnswer'
import { codeOf } from '#/domain/runs/start/startRun'
import { useServerWord } from '#/domain/runs/tasks/useServerWord'
import { toTaskImage } from '#/domain/runs/tasks/useTaskList'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { ToolImageErrorCode } from '#/domain/runs/tools/checkToolImage'
import { runToolOnPhoto } from '#/domain/runs/tools/runToolOnPhoto'
import { GenerateStatusScreen } from '#/domain/runs/wait/GenerateStatusScreen'
import { useScreenshotAnswer } from '#/domain/share/useScreenshotAnswer'
import type { TraceId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { errorText } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { openStack, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { retryOnline } from '#/ui-kit/media/retryOnline'
import { CompareFrame } from './CompareFrame'
import styles from './OneStepTool.module.css'
import { pickToolPhoto } from './pickToolPhoto'
import { useFileUrl } from './useFileUrl'

/** The page that explains it covers this one by then. */
const COVERED_MS = 500
const UNKNOWN_TIME = { startDate: '0', actualDisplayTime: 0, originalEstimatedTime: 0 }
/** A task that failed without a reason. */
const UNKNOWN_CODE = 310_000
/** The service, not the photo: a plan with more room helps. */
const BUSY_CODE = 411_003
/** The photo itself is why: another one may do. */
const PHOTO_CODES: unknown[] = [
  ToolImageErrorCode.TooHeavy,
  ToolImageErrorCode.TooLarge,
  ToolImageErrorCode.TooSmall,
]

export interface OneStepToolProps {
  file: File
  type: PhotoTool
}

const close = () => void popStack(PopupId.OnceStepImageEditor)

/** One photo, one press: the photo stays in sight from the first moment until the result lies over it. */
export function OneStepTool({ file: firstFile, type }: OneStepToolProps) {
  const [file, setFile] = useState(firstFile)
  const photoUrl = useFileUrl(file)
  const [traceId, setTraceId] = useState<TraceId>()
  const [errorCode, setErrorCode] = useState<number>()
  const [isShown, setIsShown] = useState(false)
  const task = useTaskStore(({ tasks }) =>
    traceId === undefined ? undefined : tasks.find(each => each.traceId === traceId),
  )
  const latestRun = useRef(0)

  const resultUrl = task?.getImageUrl() || undefined
  const failure =
    errorCode ?? (task?.state === TaskState.FAILURE ? (task.respCode?.code ?? UNKNOWN_CODE) : undefined)
  const isWorking = failure === undefined && !isShown
  useServerWord(task, !isWorking || traceId === undefined)
  useScreenshotAnswer(() => trackScreenPrint(traceId))

  function refusePhoto(msg: string, photo = file) {
    openStack(PopupId.AtomicError, { type, file: photo, msg })
    setTimeout(close, COVERED_MS)
  }

  function explain({ problem }: RefusedRun, photo: File) {
    const code = codeOf(problem)
    const msg = errorText(problem)
    tracker.action.generate_failure({
      app_id: type,
      ability_name: type,
      task_period: 'before_task',
      failure_reason: problem instanceof Error ? problem.message : '',
    })
    Toast.error(msg)
    if (PHOTO_CODES.includes(code)) refusePhoto(msg, photo)
    else setErrorCode(code ?? UNKNOWN_CODE)
  }

  async function run(photo: File, isRegen: boolean) {
    latestRun.current++
    const ownRun = latestRun.current
    setFile(photo)
    setTraceId(undefined)
    setErrorCode(undefined)
    setIsShown(false)
    const { task: newTask, refused } = await runToolOnPhoto({ file: photo, type, isRegen })
    if (ownRun !== latestRun.current) return
    if (newTask === undefined) explain(refused, photo)
    else setTraceId(newTask)
  }

  /** One that is only late comes by itself; one that was missed without a connection comes with it. */
  function handleBrokenResult(event: SyntheticEvent<HTMLImageElement>) {
    if (navigator.onLine) refusePhoto(i18n.get('Atomic_Error_Reason_Desc'))
    else retryOnline(event)
  }

  const begin = useEffectEvent(() => void run(firstFile, false))
  useEffect(() => {
    // Development mounts every view twice, and this costs credits.
    if (latestRun.current === 0) begin()
  }, [])
  useEffect(
    () => () => {
      // What comes later finds nobody waiting.
      latestRun.current++
    },
    [],
  )

  function leave() {
    tracker.action.generate_minimize_click({
      app_id: type,
      origin: 'studio',
      generate_location: trackRecorder.source.isRegenerate,
      object_type: 'image',
      ability_name: type,
    })
    close()
  }

  const createAgain = () => pickToolPhoto(type, photo => void run(photo, true))

  function reportCompare() {
    tracker.action.image_input_view({ app_id: type, image_id: task?.images[0]?.id ?? '', origin: 'atomic' })
  }

  return (
    <div className={styles.page} data-tone="night">
      {isWorking ? (
        <GenerateStatusScreen
          time={task ? readTaskTime(task) : UNKNOWN_TIME}
          generateDisabled={!task || task.state === TaskState.WAIT}
          onBack={leave}
          onViewLater={leave}
        />
      ) : (
        <Header onBack={close} />
      )}
      {failure === undefined ? (
        <CompareFrame
          photo={photoUrl}
          result={resultUrl}
          isSmall={isWorking}
          onResultLoad={() => setIsShown(true)}
          onResultError={handleBrokenResult}
          onCompare={reportCompare}
        />
      ) : (
        <div className={styles.failed}>
          <ErrorView
            type={failure === BUSY_CODE ? ErrorViewType.Task_Orvo_Error : ErrorViewType.FromCode}
            code={failure}
            imageSize="large"
            {...(failure !== BUSY_CODE && {
              propButtonText: i18n.get('Chatbot_Message_Try_Again'),
              propAction: () => void run(file, true),
            })}
          />
        </div>
      )}
      {!isWorking && failure === undefined && task?.images[0] && (
        <div className={styles.bar}>
          <Button type="dark_secondary" size="large" icon="base-reGenerate" onClick={createAgain}>
            {i18n.get('ResultPage_Recreate_Button')}
          </Button>
          <Button
            type="dark_primary"
            size="large"
            icon="base-download"
            className={styles.save}
            onClick={() => void saveResult(toTaskImage(task.images[0], task))}
          >
            {i18n.get('Business_Download_Action')}
          </Button>
        </div>
      )}
    </div>
  )
}
