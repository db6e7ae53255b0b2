/*
 * Declares two shared channels for news about tasks: a hub whose events each have a payload shape
 * of their own, and an emitter whose five events all carry a whole `Task`.
 */
import type { Id, TaskId, TraceId } from '#/foundation/api/records/common'
import type { Post } from '#/foundation/api/records/posts'
import type { ResultImage, Task } from '#/foundation/api/records/tasks'
import { EventHub, SimpleEmitter } from './SimpleEmitter'

export const taskEvents = new EventHub<{
  imageEnhanced: { id: Id; relatedImage?: ResultImage }
  postsPublished: Post[]
  taskDeleted: { id: TaskId; traceId: TraceId }
  resultsDeleted: Id[]
}>()

/** What becomes of a task while it runs. */
export const taskStateEmitter = new SimpleEmitter<
  Record<'create' | 'delete' | 'turn_running' | 'turn_success' | 'turn_failure', Task>
>()
