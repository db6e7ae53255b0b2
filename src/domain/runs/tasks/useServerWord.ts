import { useEffect } from 'react'
import { SECOND_MS } from '#/foundation/util/spans'
import type { RunTask } from '../model/readTasks'
import { readTaskTime } from '../model/taskDisplay'
import { useTaskStore } from './useTaskStore'

/** Estimates are only that. */
const OVERTIME_MS = 10 * SECOND_MS
const ASK_AGAIN_MS = 10 * SECOND_MS

/** Asks the server about a task of which nothing was heard in time: messages can get lost, results must not. */
export function useServerWord(task: RunTask | undefined, isOver: boolean): void {
  useEffect(() => {
    if (isOver) return
    let timer = setTimeout(ask, timeUntilLate(task))
    function ask() {
      timer = setTimeout(ask, ASK_AGAIN_MS)
      void useTaskStore.getState().getTasks(true)
    }
    return () => clearTimeout(timer)
  }, [task, isOver])
}

function timeUntilLate(task?: RunTask): number {
  if (!task) return ASK_AGAIN_MS
  const { startDate, actualDisplayTime } = readTaskTime(task)
  const end = Date.parse(startDate) + actualDisplayTime * SECOND_MS
  return Math.max(ASK_AGAIN_MS, end + OVERTIME_MS - Date.now())
}
