/*
 * Sends a result as a post, then brings the rest of the app up to date and tells the user. The
 * request runs through sendOnce, which also gets a way to look up a post whose answer was lost.
 * Success updates the shared picture, the listeners and the comment count before the toast and the
 * report; a refusal or an error ends in a toast and false. Closing the popups is a separate step
 * for the caller, to be taken after true.
 */
import { tracker } from '#/analytics/tracker'
import { liveApps } from '#/domain/apps/liveApps'
import { isVideoGenForm } from '#/domain/apps/model/abilityName'
import { RelatedResourceType } from '#/domain/posts/comments/CommentTarget'
import { livePictures } from '#/domain/runs/livePictures'
import type { Result } from '#/domain/runs/model/readResult'
import { dataOf } from '#/foundation/api/dataOf'
import { postApi } from '#/foundation/api/postApi'
import type { Id } from '#/foundation/api/records/common'
import type { Topic } from '#/foundation/api/records/posts'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { failureText } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { currentUser } from '#/foundation/state/currentUser'
import { sendOnce } from '#/foundation/state/sendOnce'
import { DateTime } from '#/foundation/util/DateTime'
import { Toast } from '#/foundation/util/Toast'
import { popStack, usePopupStackStore } from '#/navigation/popupStack'
import { LiveToast } from '#/ui-kit/feedback/LiveToast'

type PostAnswer = ReturnType<typeof postApi.postPublish>

const NO_TOPIC = 'no_topic'

export interface NewPost {
  image: Result
  content: string
  topics: Pick<Topic, 'id' | 'name'>[]
  abilityName?: string
  /** Given where the post may be a comment of the app, too. */
  comment?: { relatedResourceId: Id; isWanted: boolean }
}

/**
 * Ids 3 and 7 give "3,7". An empty list joins to an empty string, which is falsy and so becomes
 * no_topic. This form is for reports; the request takes the ids as an array.
 */
export const topicIdsOf = (topics: NewPost['topics']): string => topics.map(({ id }) => id).join() || NO_TOPIC

/** Posts a result and says how that went. Answers whether everybody can see it now. */
export async function publishPost({
  image,
  content,
  topics,
  abilityName,
  comment,
}: NewPost): Promise<boolean> {
  try {
    // Wrapped in a function so that sendOnce decides when to send. Without a comment the spread
    // adds nothing, and both comment fields stay out of the request.
    const send = () =>
      postApi.postPublish({
        content,
        image: [image],
        topicIds: topics.map(({ id }) => id),
        ...(comment && {
          publishToComment: comment.isWanted,
          commentReq: { objType: RelatedResourceType.Creator, objId: comment.relatedResourceId },
        }),
      })
    // The key joins picture and text, so the same picture with other words counts as a different
    // post.
    const reply = await sendOnce([image.id, content], send, since => findPost(image.id, since))
    // A refusal is an answer, not an exception: its own message is shown, the Chinese one first if
    // there is one, and none of the updates below take place.
    if (reply.code !== 0) {
      Toast.error(reply.msg_cn || reply.msg)
      return false
    }
    livePictures.set(image.id, { state: 10 })
    contentEvents.emit('postAdded')
    // Goes by the comment in the answer, not by the user's wish, so the app's total grows by 1
    // just when a comment was really made.
    if (comment && reply.data.commentInfo?.comment)
      liveApps.add(comment.relatedResourceId, { commentTotalNum: 1 })
    Toast.custom(
      <LiveToast
        src={image.url}
        title={i18n.get('PostPublishPage_PostSuccess_Title_Toast')}
        text={i18n.get('PostPublishPage_Post_Description_Toast')}
      />,
    )
    tracker.action.post_success({
      is_joined_topic: topics.length > 0,
      image_id: image.id,
      app_id: image.appId,
      topic_id: topicIdsOf(topics),
      post_id: reply.data.id,
      is_publish_to_comments: comment?.isWanted ?? false,
      is_ai_video: isVideoGenForm(image.appInfo?.form) ? 1 : undefined,
      user_scene: userSceneName(image),
      ability_name: abilityName,
    })
    return true
  } catch (error) {
    // Also reached when one of the steps after the answer throws, not just when the request fails.
    logger.error(LogCategory.UTIL, 'A post could not be sent', error)
    Toast.error(failureText('PostDetails_Post_Failure_Toast'))
    return false
  }
}

/** The post of a picture that was made since, in the shape of the answer that got lost. */
async function findPost(imageId: Id, since: number): Promise<Awaited<PostAnswer> | undefined> {
  // Looks in the user's own posts for one that holds the picture and is dated at or after since.
  // The time check matters because the same picture may have been posted before, and that older
  // post must not pass for the new one.
  const reply = await postApi.getPostHome({ userId: currentUser.id })
  const post = dataOf(reply).list.find(
    ({ resources, publishDate }) =>
      resources.some(({ resource }) => resource.id === imageId) &&
      DateTime.from(publishDate).valueOf() >= since,
  )
  // Wraps the post in the list's reply so that the caller can read code and data as usual;
  // undefined says that none was found.
  return post && { ...reply, data: post }
}

/** The way that led to the post closes with its editor: the result, and the form that it was made with. */
export function closeEditor(): void {
  // A copy taken before any popup closes, so the depths below keep their meaning while the real
  // stack shrinks.
  const open = usePopupStackStore.getState().stack.filter(({ visible }) => visible)
  const way = [PopupId.PostEditor, PopupId.AppResult, PopupId.AppDetail]
  // Each popup closes just if it stands at its expected depth from the top. AppDetail, AppResult,
  // PostEditor close all three; with AppDetail, PostEditor the editor closes and AppDetail stays,
  // because it stands second where AppResult is expected.
  for (const [depth, id] of way.entries()) if (open.at(-1 - depth)?.id === id) void popStack(id)
}
