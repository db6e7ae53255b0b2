/*
 * Turns a post record into the view that screens use: trace information is saved under the post's
 * id, and picture resources are read into results.
 */
import { saveTraceInfoList } from '#/analytics/context/loggingContext'
import { listOf } from '#/domain/apps/model/storedParam'
import { type Result, readResult } from '#/domain/runs/model/readResult'
import type { Post } from '#/foundation/api/records/posts'
import type { GalleryImage, ReviewInfo } from '#/foundation/api/records/tasks'

/** The only kind of resource that posts have. */
const IMAGE_RESOURCE = 1

/** A result that was shown to others. */
export type PostImage = Result<GalleryImage & Partial<ReviewInfo>>
export type PostView = Omit<Post, 'resources'> & { resources: { type: number; resource?: PostImage }[] }

export function normalizePostResources(post: Post): PostView {
  saveTraceInfoList([{ app_id: post.id, traceInfo: post.aiRecTraceInfo }])
  // Entries that are no image or lack their resource keep their place with the type alone, so
  // positions match the record and readers must expect resource to be undefined.
  const resources = listOf(post.resources).map(({ type, resource }) =>
    type === IMAGE_RESOURCE && resource ? { type, resource: readResult(resource) } : { type },
  )
  return { ...post, resources }
}
