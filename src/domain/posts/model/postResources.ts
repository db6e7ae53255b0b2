import { saveTraceInfoList } from '#/analytics/context/loggingContext'
import { nodeToFormItems } from '#/domain/apps/model/appGraph'
import { isNodeApp } from '#/domain/apps/model/appKind'
import { nodeParamToForm } from '#/domain/apps/model/nodeParams'
import { parseSizeTag } from '#/domain/apps/model/resultSize'
import { listOf } from '#/domain/apps/model/storedParam'
import type { ParamEntry, SimpleParam } from '#/domain/runs/model/creationParams'
import { TaskRecord } from '#/domain/runs/model/TaskRecord'
import type { Post } from '#/foundation/api/records/posts'
import type { GalleryImage } from '#/foundation/api/records/tasks'

/** The only kind of resource that posts have. */
const IMAGE_RESOURCE = 1

type Options = {
  /** Take a video itself rather than its cover. */
  showVideo?: boolean
}

/** A picture of a post, with the inputs that it was made from. */
export type PostImage = GalleryImage & {
  form?: string
  width: number
  height: number
  resultImage: string
  enterParam: SimpleParam
  wholeEnterParam: ParamEntry[]
  ability: TaskRecord
}
export type PostView = Omit<Post, 'resources'> & { resources: { type: number; resource?: PostImage }[] }

export function toPostImageResource(image: GalleryImage, { showVideo }: Options = {}): PostImage {
  const { appInfo, creationInfo } = image
  const ability = TaskRecord.unsafe_from(image)
  const isNode = appInfo !== undefined && isNodeApp(appInfo)
  return {
    ...image,
    param: isNode ? JSON.stringify(nodeParamToForm(image.param)) : image.param,
    form: isNode ? JSON.stringify(nodeToFormItems(appInfo.node)) : appInfo?.form,
    ...parseSizeTag(creationInfo),
    resultImage: showVideo ? ability.getUrl() : ability.getImageUrl(),
    enterParam: ability.parseSimpleParam(image),
    wholeEnterParam: ability.parseWholeParam(image),
    ability,
  }
}

export function normalizePostResources(post: Post, options?: Options): PostView {
  saveTraceInfoList([{ app_id: post.id, traceInfo: post.aiRecTraceInfo }])
  const resources = listOf(post.resources).map(({ type, resource }) =>
    type === IMAGE_RESOURCE && resource
      ? { type, resource: toPostImageResource(resource, options) }
      : { type },
  )
  return { ...post, resources }
}
