import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { trackScreenPrint } from '#/account/trackScreenPrint'
import { tracker } from '#/analytics/tracker'
import type { PhotoTool } from '#/domain/runs/model/studioTools'
import { TaskState } from '#/domain/runs/model/taskTypes'
import type { RefusedRun } from '#/domain/runs/start/RunAnswer'
import { codeOf } from '#/domain/runs/start/startRun'
import { useServerWord } from '#/domain/runs/tasks/useServerWord'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { ToolImageErrorCode } from '#/domain/runs/tools/checkToolImage'
import { runToolOnPhoto } from '#/domain/runs/tools/runToolOnPhoto'
import { useScreenshotAnswer } from '#/domain/share/useScreenshotAnswer'
import type { TraceId } from '#/foundation/api/records/common'
import { errorText, UNREADABLE_FILE_CODE } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { closeOnceCovered, openStack } from '#/navigation/popupStack'
import type { ToolErrorProps } from './ToolError'

/** A task that failed without a reason. */
const UNKNOWN_CODE = 310_000
/** The photo itself is why: another one may do. */
const PHOTO_CODES: unknown[] = [
  UNREADABLE_FILE_CODE,
  ToolImageErrorCode.TooHeavy,
  ToolImageErrorCode.TooLarge,
  ToolImageErrorCode.TooSmall,
]

/** What to tell about a run that never began. */
export function readRefusal({ problem }: RefusedRun, tool: PhotoTool) {
  const code = codeOf(problem) ?? UNKNOWN_CODE
  tracker.action.generate_failure({
    app_id: tool,
    ability_name: tool,
    task_period: 'before_task',
    failure_reason: problem instanceof Error ? problem.message : '',
  })
  return { code, msg: errorText(problem), isPhotosFault: PHOTO_CODES.includes(code) }
}

interface Options {
  tool: PhotoTool
  file: File
  /** The screen that works: a photo that does not fit takes its place. */
  popup: PopupId
  /** Makes the photo ready for the tool. */
  prepare?: (file: File) => Promise<File>
}

/** Runs a tool on the photo that a screen was opened with, once, and on others when asked to. */
export function useToolRun({ tool, file: firstFile, popup, prepare }: Options) {
  const [file, setFile] = useState(firstFile)
  const [isAgain, setIsAgain] = useState(false)
  const [traceId, setTraceId] = useState<TraceId>()
  const [errorCode, setErrorCode] = useState<number>()
  const latestRun = useRef(0)
  const task = useTaskStore(({ tasks }) =>
    traceId === undefined ? undefined : tasks.find(each => each.traceId === traceId),
  )
  const taskError = task?.state === TaskState.FAILURE ? (task.respCode?.code ?? UNKNOWN_CODE) : undefined
  const failure = errorCode ?? taskError
  useServerWord(task, traceId === undefined || task?.isDone === true)
  useScreenshotAnswer(() => trackScreenPrint(traceId))

  function refusePhoto(refused: Omit<ToolErrorProps, 'type'>) {
    openStack(PopupId.AtomicError, { type: tool, ...refused })
    closeOnceCovered(popup)
  }

  function explain(refused: RefusedRun, photo: File) {
    const { code, msg, isPhotosFault } = readRefusal(refused, tool)
    if (isPhotosFault) {
      refusePhoto({ file: photo, msg })
      return
    }
    Toast.error(msg)
    setErrorCode(code)
  }

  async function run(photo: File, isRegen: boolean) {
    latestRun.current++
    const ownRun = latestRun.current
    setFile(photo)
    setIsAgain(isRegen)
    setTraceId(undefined)
    setErrorCode(undefined)
    const ready = prepare ? await prepare(photo) : photo
    const { task: newTask, refused } = await runToolOnPhoto({ file: ready, type: tool, isRegen })
    if (ownRun !== latestRun.current) return
    if (newTask === undefined) explain(refused, photo)
    else setTraceId(newTask)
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

  return { file, isAgain, task, failure, run, refusePhoto }
}
