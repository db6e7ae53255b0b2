import { create } from 'zustand'
import { onUserChange } from '#/account/onUserChange'
import type { Id, Ms, TraceId } from '#/foundation/api/records/common'
import { type Result, readResult } from '../model/readResult'
import type { RunTask } from '../model/readTasks'
import { TaskState, TaskType } from '../model/taskTypes'
import { useTaskStore } from '../tasks/useTaskStore'

interface Enhancement {
  state: 'running' | 'done' | 'failed'
  /** When it began. */
  startTime: Ms
  /** Seconds that it takes, as far as one knows. */
  duration?: number
  /** Of a task that can be tried again. */
  traceId?: TraceId
}

/** What was asked for on this page and is in no list yet, by picture. Each press costs credits, so a second one must wait. */
const useAsked = create<Record<Id, Ms | undefined>>()(() => ({}))
onUserChange(() => useAsked.setState({}, true))

export const noteEnhancement = (imageId: Id, startTime?: Ms): void =>
  useAsked.setState({ [imageId]: startTime })

/** What becomes of the better copy of a picture; nothing as long as nobody has asked for one. */
export const findEnhancement = (result: Result): Enhancement | undefined =>
  describe(result, useTaskStore.getState().tasks, useAsked.getState()[result.plain.id])

export function useEnhancement(result: Result): Enhancement | undefined {
  const tasks = useTaskStore(state => state.tasks)
  const asked = useAsked(state => state[result.plain.id])
  return describe(result, tasks, asked)
}

/** A result with the better copy that was made of it since it was read. */
export function usePairNow(result: Result): Result {
  const task = useTaskStore(({ tasks }) =>
    tasks.find(each => each.isSuccess && isEnhancementOf(result, each)),
  )
  const copy = task?.images[0]
  return result.enhanced || !copy || copy.id === result.id
    ? result
    : readResult({ ...result, relatedImage: copy }, result.task)
}

const isEnhancementOf = ({ plain }: Result, { type, state, images }: RunTask) =>
  type === TaskType.OPTIMIZE && state !== TaskState.DELETED && images[0]?.plain.id === plain.id

function describe(result: Result, tasks: RunTask[], asked?: Ms): Enhancement | undefined {
  const { enhanced, isVideo } = result
  if (isVideo) return undefined
  const task = tasks.find(each => isEnhancementOf(result, each))
  const startTime = task?.startDate ?? asked ?? 0
  if (task?.isPending)
    return { state: 'running', startTime: startTime || Date.now(), duration: task.processTime }
  if (asked) return { state: 'running', startTime: asked }
  if (enhanced || result.optimizedOperate || task?.isSuccess) return { state: 'done', startTime }
  return task && { state: 'failed', startTime, traceId: task.traceId }
}
