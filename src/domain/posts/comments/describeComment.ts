import { getTraceInfo } from '#/analytics/context/loggingContext'
import { StudioTool } from '#/domain/runs/model/studioTools'
import { type CommentTarget, RelatedResourceType } from './CommentTarget'

interface CommentPlaceNames {
  /** What was tapped to write. */
  origin: 'empty' | 'reply' | 'follow_popup' | 'app_direct_up' | 'post_direct_up'
  /** The comment that is answered. */
  comment_id?: string
  user_scene?: string
}

export type CommentTrack = ReturnType<typeof describeComment>

/** What events about writing a comment tell. */
export function describeComment(
  { relatedResourceId, relatedResourceType, relatedAppId = '', appCategory = '' }: CommentTarget,
  names: CommentPlaceNames,
) {
  const isPost = relatedResourceType === RelatedResourceType.Post
  return {
    ...names,
    object: isPost ? 'post' : 'creator',
    trace_info: getTraceInfo(isPost ? relatedResourceId : relatedAppId),
    ...(isPost ? { post_id: relatedResourceId } : { app_id: relatedAppId }),
    is_ai_video: appCategory === StudioTool.VideoGenerate ? 1 : undefined,
    ability_name: appCategory,
  }
}
