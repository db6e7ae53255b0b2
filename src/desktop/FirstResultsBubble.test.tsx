// @vitest-environment happy-dom
import { act } from 'react'
import { expect, test } from 'vitest'
import { useUserStore } from '#/account/useUserStore'
import { readTask } from '#/domain/runs/model/readTasks'
import { TaskState, TaskType } from '#/domain/runs/model/taskTypes'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { renderView } from '#/foundation/renderView.fixture'
import { FirstResultsBubble } from './FirstResultsBubble'

test('the first results are pointed out once, when six runs of apps in a row are done', async () => {
  useUserStore.setState({ userState: { userId: '1' as never } })
  const { host } = await renderView(<FirstResultsBubble />)
  const show = (states: TaskState[], last = TaskType.GENERATE) => {
    // Index 0 takes `last`, so a single differing type sits at the head of the list, within the
    // six that count.
    const tasks = states.map((state, index) =>
      readTask({ id: `${index}`, state, type: index ? TaskType.GENERATE : last }),
    )
    return act(async () => useTaskStore.setState({ tasks }))
  }
  const isShown = () => host.textContent !== ''
  const done = Array<TaskState>(6).fill(TaskState.FINISH)

  // In turn: five finished runs, one too few; six with the last still going; six finished, but the
  // first of another type.
  for (const [states, last] of [
    [done.slice(1)],
    [[...done.slice(1), TaskState.GOING]],
    [done, TaskType.SEGMENT],
  ] as const) {
    await show([...states], last)
    expect(isShown()).toBe(false)
  }
  await show(done)
  expect(isShown()).toBe(true)
  // Opening the column clears the bubble. Emptying the tasks then makes the condition false, so
  // the next `show(done)` turns it true afresh and reruns the effect: only the stored note keeps
  // the bubble away.
  await act(async () => useTaskStore.setState({ taskViewStatus: 'sidebar' }))
  await act(async () => useTaskStore.setState({ taskViewStatus: 'close', tasks: [] }))
  await show(done)
  expect(isShown()).toBe(false)
})
