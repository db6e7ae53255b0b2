import type { Id } from '#/foundation/api/records/common'
import type { Post } from '#/foundation/api/records/posts'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { createEventHub, payload } from './createEventHub'

type TaskId = { id: Id }

export const taskEvents = createEventHub({
  Optimized: payload<{ id: Id; imageUrl: string; relatedImage?: ResultImage }>(),
  PostPublish: payload<Post[]>(),
  TaskDeleted: payload<TaskId>(),
  Publishing: payload<{ id: Id; status: boolean }>(),
  Published: payload<TaskId>(),
  PublishFailed: payload<TaskId>(),
  Optimizing: payload<TaskId>(),
  OptimizeFailed: payload<TaskId>(),
  Generating: payload<TaskId>(),
  Generated: payload<TaskId>(),
  GenerateFailed: payload<TaskId>(),
})
