/*
 * Applies a server message about tasks to the task store and tells the rest of the app through
 * events. Each part of the message is optional and handled on its own, in a fixed order: created
 * tasks, changed states, deletions, publications, then the unread count. Store changes come before
 * the events about them, so listeners such as RunEndStatus run after the store has been updated.
 * Enhancing touches two tasks, as the source picture is marked when the enhancement is created and
 * freed if it fails.
 */
import { useCreditsStore } from '#/account/useCreditsStore'
import { tracker } from '#/analytics/tracker'
import type { RunTask } from '#/domain/runs/model/readTasks'
import { readTasks } from '#/domain/runs/model/readTasks'
import { TaskState, TaskType } from '#/domain/runs/model/taskTypes'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import type { Id } from '#/foundation/api/records/common'
import type { TaskNotifyMessage } from '#/foundation/api/records/posts'
import type { ResultImage, Task } from '#/foundation/api/records/tasks'
import { taskEvents, taskStateEmitter } from '#/foundation/events/taskEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { reportTaskFailure, reportTaskSuccess } from './reportTaskEnd'

/**
 * Success of these types also sets off the notice that a video is ready.
 */
const VIDEO_TYPES = [
  TaskType.VIDEO_GENERATE,
  TaskType.SIMPLE_GENERATE_VIDEO,
  TaskType.FACE_SWAP_NEW,
  TaskType.VIDEO_SWAP_GENERATE,
]

/** Brings what the server says about the user's tasks into the stores. */
export function applyTaskMessage(message: TaskNotifyMessage) {
  const { taskCreate, taskDelete, taskState, imagePublish, imageDelete, unReadInfoResp, postPublish } =
    message
  // A message whose created tasks are all hidden is ignored here.
  if (taskCreate?.some(task => !task.isHidden)) addCreated(taskCreate)
  if (taskState?.length) applyState(taskState)
  if (taskDelete) markDeleted(task => taskDelete.some(({ taskId }) => String(taskId) === task.id))
  if (imageDelete) dropResults(imageDelete.map(({ imageId }) => imageId))
  if (imagePublish) applyPublished(imagePublish)
  if (unReadInfoResp) useTaskStore.setState({ noticeCount: unReadInfoResp.count })
  if (postPublish) taskEvents.emit('postsPublished', postPublish)
}

function addCreated(created: (Task & { isHidden: boolean })[]) {
  const { tasks, taskViewStatus, updateNewTasks, updateTaskViewStatus } = useTaskStore.getState()
  const [first] = created
  // The parts of a composite task come with its result; until then it has one empty place.
  const isComposite = first.type === TaskType.COMPOSITE_GENERATE
  // For a composite task only the first entry is read, with its images replaced by one empty
  // object, so one place appears in the list however many parts were sent.
  const added = readTasks(isComposite ? [{ ...first, images: [{} as ResultImage] }] : created)
  if (!added.length) return

  updateNewTasks(added)
  useTaskStore.setState({ entranceTask: added[0] })
  for (const task of added) taskStateEmitter.emit('create', task)
  // tasks was read before the new ones were added, so this asks whether the list was empty until
  // now. Only a closed view is changed to the sidebar.
  if (!tasks.length && taskViewStatus === 'close') updateTaskViewStatus('sidebar')

  const shown = created.find(task => !task.isHidden)
  if (shown?.type === TaskType.OPTIMIZE) markEnhanced(shown.images[0]?.relatedImage?.id, true)
}

/** The first entry is the task that changed; the others bring new times of the tasks that wait. */
function applyState(entries: Task[]) {
  // If the first entry yields no readable task, the whole message part is dropped, waiting times
  // included.
  const [subject] = readTasks(entries.slice(0, 1))
  if (!subject) return
  const { tasks, changeTasks, getTasks } = useTaskStore.getState()
  // A task the list does not know cannot be patched below, so the list is fetched again. This is
  // not awaited, and the events for the task still go out.
  if (!tasks.some(({ id }) => id === subject.id)) getTasks(true)
  // With entries A, B and C, task A takes over its whole entry, while B and C get just their two
  // times and keep their state. Tasks that are not mentioned return undefined.
  changeTasks(task => {
    if (task.id === subject.id) return entries[0]
    const times = entries.find(({ id }) => id === task.id)
    return times && { processTime: times.processTime, originProcessTime: times.originProcessTime }
  })

  if (subject.state === TaskState.GOING) taskStateEmitter.emit('turn_running', subject)
  if (subject.state === TaskState.FAILURE) endWithFailure(subject)
  if (subject.isSuccess) endWithSuccess(subject)
}

function endWithFailure(task: RunTask) {
  taskStateEmitter.emit('turn_failure', task)
  // The credits have come back.
  useCreditsStore.getState().fetchProperty()
  // Takes back the mark that addCreated set on the source picture, so it can be enhanced again.
  if (task.type === TaskType.OPTIMIZE) markEnhanced(task.images[0]?.relatedImage?.id, false)
  reportTaskFailure(task)
}

function endWithSuccess(task: RunTask) {
  taskStateEmitter.emit('turn_success', task)
  if (task.type === TaskType.OPTIMIZE) announceEnhanced(task.images[0])
  if (VIDEO_TYPES.includes(task.type)) tellVideoIsReady(task)
  reportTaskSuccess(task)
}

/**
 * Here id is the source picture's, and the enhanced picture travels inside with sourceId pointing
 * back: enhancing 5 into 9 emits id 5 with relatedImage { id: 9, sourceId: 5 }. Without a related
 * picture there is nothing to tie the result to, and no event is sent.
 */
function announceEnhanced(image?: ResultImage) {
  const id = image?.relatedImage?.id
  if (!id) return
  taskEvents.emit('imageEnhanced', { id, relatedImage: { ...image, sourceId: id } })
}

/** In the app's own notice, or by the phone when the user is elsewhere. */
function tellVideoIsReady(task: RunTask) {
  if (document.visibilityState === 'visible') return useTaskStore.getState().startNotify(task)
  tracker.action.push_message_send({})
  // The task id is encoded so that a character such as & cannot start a new field of the query.
  const url = `orvo://art/isInternal?target=TaskList&id=${encodeURIComponent(task.id)}&pushType=generate_success`
  const title = i18n.get('Generate_Video_Finish_Notify 1')
  hostBridge.showNotification?.(
    JSON.stringify({ title, content: i18n.get('Generate_Video_Finish_Notify 2'), url }),
  )
}

/** Marks a picture as enhanced, or free to be enhanced again. */
function markEnhanced(imageId: Id | undefined, optimizedOperate: boolean) {
  // Without the check for undefined, a picture that has no id would match a missing imageId and be
  // marked by mistake.
  const isSource = (image: ResultImage) => imageId !== undefined && image.id === imageId
  useTaskStore
    .getState()
    .changeTasks(({ images }) =>
      images.some(isSource)
        ? { images: images.map(image => (isSource(image) ? { ...image, optimizedOperate } : image)) }
        : undefined,
    )
}

/**
 * Deleted tasks stay in the list with the state DELETED, which TaskQueueItem draws as a veiled
 * picture. They are collected before the change, since includes compares object identity and the
 * events need the same list afterwards.
 */
function markDeleted(isDeleted: (task: RunTask) => boolean) {
  const { tasks, changeTasks } = useTaskStore.getState()
  const deleted = tasks.filter(isDeleted)
  changeTasks(task => (deleted.includes(task) ? { state: TaskState.DELETED } : undefined))
  for (const task of deleted) taskStateEmitter.emit('delete', task)
}

function dropResults(ids: Id[]) {
  // A task is recognised by its first picture; one without pictures is left alone.
  markDeleted(({ images: [image] }) => image !== undefined && ids.includes(image.id))
  taskEvents.emit('resultsDeleted', ids)
}

function applyPublished(published: ResultImage[]) {
  for (const image of published) {
    // The task's traceId stands in when its tranceId is empty. A published image without a
    // tranceId has no owner and changes nothing. In the owner, just the picture with the same id
    // is merged, and the published fields win over the old ones.
    const isOwner = ({ tranceId, traceId }: RunTask) =>
      image.tranceId && image.tranceId === (tranceId || traceId)
    useTaskStore
      .getState()
      .changeTasks(task =>
        isOwner(task)
          ? { images: task.images.map(other => (other.id === image.id ? { ...other, ...image } : other)) }
          : undefined,
      )
  }
}
