import { create } from 'zustand'
import { onUserChange } from '#/account/onUserChange'
import { type RunTask, readTask, readTasks, type TaskJson } from '#/domain/runs/model/readTasks'
import { TaskState } from '#/domain/runs/model/taskTypes'
import type { Id, TaskId } from '#/foundation/api/records/common'
import { taskPendApi } from '#/foundation/api/taskPendApi'
import { taskEvents } from '#/foundation/events/taskEvents'
import { errorText } from '#/foundation/net/errorText'
import { watchUser } from '#/foundation/state/currentUser'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'
import { whenState } from '#/foundation/state/whenState'

const NOTICE_MS = 5000
const DELETION_LIMIT_MS = 20_000
const LATE_MESSAGE_MS = 2000

type UserTasks = {
  /** Newest first. */
  tasks: RunTask[]
  paging: Omit<PagedList<RunTask>, 'items'>
  /** The task that the entrance button pictures. */
  entranceTask: RunTask | null
  /** Finished tasks that the user has not looked at. */
  noticeCount: number
  /** Wide windows show the tasks as a column or, floating over the page, as cards. */
  taskViewStatus: 'close' | 'sidebar' | 'float'
  /** The task that the task view shows. */
  currentTaskId: Id
  /** The finished video that a notice tells of. */
  notifyTask: RunTask | null
}

type TaskStore = UserTasks & {
  /** False while a page without an entrance to the tasks is open. */
  isShowTaskView: boolean
  /** Where on the page the next task flies off to the entrance. */
  animateStartPos: [x: number, y: number] | null

  /** Loads the next page, or the first one again. */
  getTasks: (isReload?: boolean) => Promise<void>
  /** Puts new tasks in front and makes the first of them current. */
  updateNewTasks: (tasks: RunTask[]) => void
  /** Gives each task what the function answers for it, if anything. */
  changeTasks: (change: (task: RunTask) => TaskJson | undefined) => void
  /** Answers why the tasks could not be deleted; nothing when they are gone. */
  deleteTasks: (taskIds: Id[]) => Promise<string | undefined>
  updateTaskViewStatus: (status: UserTasks['taskViewStatus']) => void
  startNotify: (task: RunTask) => void
  closeNotifyIfExist: (taskId: TaskId) => void
  reset: () => void
}

const { items: _none, ...NOTHING_LOADED } = emptyList<RunTask>()

const NO_TASKS: UserTasks = {
  tasks: [],
  paging: NOTHING_LOADED,
  entranceTask: null,
  noticeCount: 0,
  taskViewStatus: 'close',
  currentTaskId: '',
  notifyTask: null,
}

let noticeTimer: ReturnType<typeof setTimeout> | undefined

/** The signed-in user's tasks. */
export const useTaskStore = create<TaskStore>()((set, get, store) => {
  /** The entrance and the notice show the same task as the list. */
  const withTasks = (tasks: RunTask[]) => {
    const latest = (task: RunTask | null) => tasks.find(({ id }) => id === task?.id) ?? task
    return { tasks, entranceTask: latest(get().entranceTask), notifyTask: latest(get().notifyTask) }
  }

  /** A page may be older than the message that a task has ended. */
  const keepEnd = (task: RunTask) => {
    const known = get().tasks.find(({ id }) => id === task.id)
    return known?.isDone && task.isPending ? known : task
  }

  const pages = pagedList<RunTask>({
    read: () => ({ ...get().paging, items: get().tasks }),
    write: ({ items, ...paging }) => set({ paging, ...withTasks(items.map(keepEnd)) }),
    request: async ({ lastValue }) => {
      const earlier = get().tasks
      const { data, ...reply } = await taskPendApi.getPendingTaskList(lastValue)
      const page = readTasks(data?.list ?? [])
      // The first page takes the list's place; it need not know what was announced since it was asked for.
      const isAnnounced = ({ id }: RunTask) => ![...earlier, ...page].some(task => task.id === id)
      const announced = lastValue ? [] : get().tasks.filter(isAnnounced)
      return { ...reply, data: { ...data, list: [...announced, ...page] } }
    },
  })

  return {
    ...NO_TASKS,
    isShowTaskView: true,
    animateStartPos: null,

    getTasks: async isReload => {
      const isSameUser = watchUser()
      const known = new Set(get().tasks.map(({ id }) => id))
      const count = isReload ? 0 : known.size
      await (isReload ? pages.refresh() : pages.loadMore())
      const { tasks, paging } = get()
      const [newest] = tasks
      // Its announcement got lost.
      const isNew = isReload && known.size > 0 && newest !== undefined && !known.has(newest.id)
      if (isNew && isSameUser()) set({ currentTaskId: newest.id })
      // A page may hold nothing but tasks of apps that this client cannot show.
      const isEmptyPage = tasks.length === count && paging.hasMore && !paging.isFailed && !paging.isLoading
      if (isEmptyPage && isSameUser()) return get().getTasks()
      if (!tasks.length && !paging.hasMore) set({ taskViewStatus: 'close' })
    },

    updateNewTasks: added => {
      // What is in the list already came with a page, and is no older than its announcement.
      const isKnown = ({ id }: RunTask) => get().tasks.some(task => task.id === id)
      set(withTasks([...added.filter(task => !isKnown(task)), ...get().tasks]))
      if (added.length) set({ currentTaskId: added[0].id })
    },

    changeTasks: change => {
      const tasks = get().tasks.map(task => {
        const changes = change(task)
        return changes ? readTask({ ...task, ...changes }) : task
      })
      set(withTasks(tasks))
    },

    deleteTasks: async taskIds => {
      const isSameUser = watchUser()
      const areDeleted = () =>
        taskIds.every(taskId =>
          get().tasks.some(({ id, state }) => id === taskId && state === TaskState.DELETED),
        )
      const whenTold = (limitMs: number) => whenState(store, areDeleted, limitMs).then(() => undefined)
      const answer = taskPendApi.deletePendingTasks(taskIds).catch(() => whenTold(LATE_MESSAGE_MS))
      // The message that they are gone may come long before the answer, or without it.
      const reply = await Promise.race([answer, whenTold(DELETION_LIMIT_MS)])
      if (!isSameUser()) return
      if (reply?.code !== 0 && !areDeleted()) return errorText(reply)

      const { tasks, currentTaskId, entranceTask } = get()
      const isLeft = ({ id }: RunTask) => !taskIds.includes(id)
      const left = tasks.filter(isLeft)
      const place = tasks.findIndex(({ id }) => id === currentTaskId)
      const current =
        left.find(({ id }) => id === currentTaskId) ?? tasks.slice(place + 1).find(isLeft) ?? left.at(-1)
      set({
        tasks: left,
        currentTaskId: current?.id ?? '',
        entranceTask: entranceTask && isLeft(entranceTask) ? entranceTask : null,
      })
      for (const { id, traceId } of tasks.filter(task => !isLeft(task)))
        taskEvents.emit('taskDeleted', { id, traceId })
    },

    updateTaskViewStatus: taskViewStatus => {
      const { entranceTask, tasks } = get()
      if (taskViewStatus === 'close' && entranceTask?.isDone) {
        set({ entranceTask: tasks.find(task => task.readState === 0) ?? null })
      }
      set({ taskViewStatus })
    },

    startNotify: notifyTask => {
      clearTimeout(noticeTimer)
      set({ notifyTask })
      noticeTimer = setTimeout(() => get().closeNotifyIfExist(notifyTask.id), NOTICE_MS)
    },

    closeNotifyIfExist: taskId => {
      if (get().notifyTask?.id !== taskId) return
      clearTimeout(noticeTimer)
      set({ notifyTask: null })
    },

    reset: () => {
      pages.reset()
      set(NO_TASKS)
    },
  }
})

onUserChange(() => useTaskStore.getState().reset())

/** Tasks that run or wait; they count against the limit of tasks at once. */
export const countOpenTasks = (): number =>
  useTaskStore.getState().tasks.filter(({ isPending }) => isPending).length
