import { create } from 'zustand'
import { onUserChange } from '#/account/onUserChange'
import type { Id, Ms, TraceId } from '#/foundation/api/records/common'
import type { Result } from '../model/readResult'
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

function describe(result: Result, tasks: RunTask[], asked?: Ms): Enhancement | undefined {
  const { plain, enhanced, isVideo } = result
  if (isVideo) return undefined
  const task = tasks.find(({ type, state, images }) => {
    return type === TaskType.OPTIMIZE && state !== TaskState.DELETED && images[0]?.plain.id === plain.id
  })
  const startTime = task?.startDate ?? asked ?? 0
  if (task?.isPending)
    return { state: 'running', startTime: startTime || Date.now(), duration: task.processTime }
  if (asked) return { state: 'running', startTime: asked }
  if (enhanced || task?.isSuccess) return { state: 'done', startTime }
  return task && { state: 'failed', startTime, traceId: task.traceId }
}
