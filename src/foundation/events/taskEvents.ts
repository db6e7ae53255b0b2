import type { Id } from '#/foundation/api/records/common'
import type { Post } from '#/foundation/api/records/posts'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { EventHub } from './EventHub'

type TaskId = { id: Id }

export const taskEvents = new EventHub<{
  imageEnhanced: { id: Id; imageUrl: string; relatedImage?: ResultImage }
  postsPublished: Post[]
  taskDeleted: TaskId
}>()
