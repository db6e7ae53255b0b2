/*
 * Shows a run from waiting to result in one place. The task is read from the task store, and once
 * it is no longer pending, an effect makes it the current one, waits for its picture and for the
 * result view's code, and then swaps the view in. Until then the waiting screen stays, with
 * recommended apps or a plan offer inside. A run that is already over at mounting starts with the
 * result view directly. Leaving early closes the popups and reports that the run was minimized.
 */
import { startTransition, useEffect, useEffectEvent, useState } from 'react'
import { trackScreenPrint } from '#/account/trackScreenPrint'
import { taskContexts } from '#/analytics/context/taskContexts'
import { tracker } from '#/analytics/tracker'
import { IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import { TaskEntranceButton } from '#/domain/runs/entrance/TaskEntranceButton'
import type { RunTask } from '#/domain/runs/model/readTasks'
import { readProgress } from '#/domain/runs/model/taskDisplay'
import { TaskState, TaskType } from '#/domain/runs/model/taskTypes'
import { useServerWord } from '#/domain/runs/tasks/useServerWord'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { GenerateStatusScreen } from '#/domain/runs/wait/GenerateStatusScreen'
import { useScreenshotAnswer } from '#/domain/share/useScreenshotAnswer'
import { RecommendedApps } from '#/features/generation/recommend/RecommendedApps'
import { useSimilarApps } from '#/features/generation/recommend/useSimilarApps'
import type { Id, TraceId } from '#/foundation/api/records/common'
import { waitMediaLoaded } from '#/foundation/media/waitMediaLoaded'
import { errorText } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { popStack } from '#/navigation/popupStack'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import { tellWaitStory } from './tellWaitStory'
import { useIsPlanOffered, WaitingPlanGuide } from './WaitingPlanGuide'

/** The result is shown when its picture is there, or after this time without it. */
const PICTURE_LIMIT_MS = 3000

const FACE_SWAP = 'faceswap'

/** Comes while the user waits. */
const loadTaskView = () =>
  import('#/features/generation/result/TaskView').then(m => ({ default: m.TaskView }))
/**
 * Used for runs that are over from the start, and as a fallback when loading the view ahead has
 * failed.
 */
const LazyTaskView = createLazyComponent(loadTaskView)

export interface AppResultProps {
  /** The new task. Without it, the one that the task entrance shows. */
  trackId?: TraceId
  /** Where the result may be posted. */
  postPublishCommentOptions?: { relatedResourceId: Id }
}

/** Follows a run: the waiting screen turns into the result in its place. */
export function AppResult({ trackId, postPublishCommentOptions }: AppResultProps) {
  // A given trace id may not be in the list yet. The task is then undefined, which counts as still
  // waiting, and the entrance's task is not shown in its stead.
  const task = useTaskStore(({ tasks, entranceTask }) =>
    trackId ? tasks.find(({ traceId }) => traceId === trackId) : (entranceTask ?? undefined),
  )
  const isOver = task !== undefined && !task.isPending
  // Fixed at the first render, so it still says that somebody waited after the run has ended.
  const [wasAwaited] = useState(!isOver)
  // The waiting screen stays until the result can take its place in one frame.
  const [TaskView, setTaskView] = useState(() => (wasAwaited ? undefined : LazyTaskView))
  const similar = useSimilarApps(task?.images[0]?.appId)
  const isPlanOffered = useIsPlanOffered()
  useServerWord(task, isOver || TaskView !== undefined)
  // Screenshots are reported as pictures of the run.
  useScreenshotAnswer(() => trackScreenPrint(task?.traceId), wasAwaited)

  // An effect event sees the latest task without making it a dependency. The effect below
  // therefore runs when the run ends, not with every change of the task.
  const end = useEffectEvent(async (isCurrent: () => boolean) => {
    if (!task) return
    useTaskStore.setState({ currentTaskId: task.id })
    if (task.state === TaskState.FAILURE) Toast.error(errorText(task.respCode))
    // A picture that fails or takes too long must not hold the result back, so the error is
    // swallowed. Failed runs, and those that were over at mounting, do not wait at all.
    if (wasAwaited && task.isSuccess) {
      await waitMediaLoaded(task.images[0]?.stillUrl, PICTURE_LIMIT_MS).catch(() => {})
    }
    const ready = await loadTaskView().then(
      module => module.default,
      () => LazyTaskView,
    )
    // The check comes after the waiting, when the screen may be gone. The component is wrapped in
    // a function because React would otherwise call it as an updater instead of storing it.
    if (isCurrent()) startTransition(() => setTaskView(() => ready))
  })
  // Fetches the code during the wait. A failure is ignored here, as `end` tries again and has its
  // own fallback.
  useEffect(() => void loadTaskView().catch(() => {}), [])
  useEffect(() => {
    if (!isOver) return
    let isCurrent = true
    void end(() => isCurrent)
    // Runs at unmounting or if the task becomes pending again, and keeps an `end` still in
    // progress from swapping the view.
    return () => {
      isCurrent = false
    }
  }, [isOver])

  if (TaskView) {
    return <TaskView taskId={task?.id} postPublishCommentOptions={postPublishCommentOptions} />
  }
  return (
    <GenerateStatusScreen
      {...readProgress(task)}
      story={task?.images[0] && tellWaitStory(task.images[0])}
      onBack={leave}
      onViewLater={() => {
        // Not awaited, so the report goes out without waiting for the popups to close.
        leave()
        reportMinimized(task, trackId)
      }}
      // What is started from a recommendation flies there.
      headerEnd={similar && <TaskEntranceButton themeColor="dark" color="var(--white)" />}
    >
      {similar ? <RecommendedApps similar={similar} /> : isPlanOffered && <WaitingPlanGuide />}
    </GenerateStatusScreen>
  )
}

/** The form that the run was started from goes too: its work is done. */
async function leave() {
  // The result is closed before the form, one after the other.
  await popStack(PopupId.AppResult)
  await popStack(PopupId.AppDetail)
}

/**
 * A given `trackId` wins over the task's own, so the context is found even when the task has not
 * been announced yet.
 */
function reportMinimized(task?: RunTask, trackId = task?.traceId) {
  const { generateLocation = '', isRegenerate = '' } = taskContexts.of(trackId)
  // For a face swap the fixed name stands in for app, origin and ability, and the maker's id is
  // sent as the template video.
  const isFaceSwap = task?.type === TaskType.VIDEO_SWAP_GENERATE
  tracker.action.generate_minimize_click({
    generate_location: isRegenerate,
    ...(isFaceSwap
      ? {
          app_id: FACE_SWAP,
          origin: FACE_SWAP,
          object_type: 'video',
          ability_name: FACE_SWAP,
          template_video_id: task.images[0]?.makerId,
        }
      : {
          app_id: task?.images[0]?.appId ?? '',
          origin: generateLocation,
          object_type: 'image',
          ability_name: IMAGE_ABILITY,
        }),
  })
}
