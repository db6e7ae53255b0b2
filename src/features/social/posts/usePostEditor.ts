/*
 * Holds the draft of a post and takes it through confirmation, sending and closing. Each change of
 * the text is also stored as a draft, which is cleared after a successful post. The boolean from
 * publishPost travels through useSending and decides whether the editor closes. Topics are loaded
 * on the side and don't hold up the writing.
 */
import { useEffect, useState } from 'react'
import { getTraceInfo } from '#/analytics/context/loggingContext'
import { tracker } from '#/analytics/tracker'
import { isVideoGenForm } from '#/domain/apps/model/abilityName'
import { openPublishConfirm } from '#/domain/posts/openPublishConfirm'
import type { Result } from '#/domain/runs/model/readResult'
import type { Topic } from '#/foundation/api/records/posts'
import { subjectApi } from '#/foundation/api/subjectApi'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { useSending } from '#/foundation/state/useSending'
import { keepPostDraft, readPostDraft } from './postDrafts'
import { closeEditor, type NewPost, publishPost, topicIdsOf } from './publishPost'

/** The words about a result, until everybody can read them. */
export function usePostEditor(image: Result, abilityName?: string) {
  // The function form reads the stored draft at the first render alone, not at each key press.
  const [text, setText] = useState(() => readPostDraft(image.id))
  // The key carries the picture's id, so sending one picture is told apart from sending another.
  const { isSending, send } = useSending(`post ${image.id}`, isSent => isSent && closeEditor())
  const topics = useTopics(image, abilityName)

  function write(words: string) {
    setText(words)
    keepPostDraft(image.id, words)
  }

  async function publish(place: Pick<NewPost, 'topics' | 'comment'>) {
    // Only the sent text is trimmed; the field and the draft keep the spaces, so typing isn't
    // disturbed.
    const isPublished = await publishPost({ image, content: text.trim(), abilityName, ...place })
    // An empty text deletes the entry. After a failure the draft stays for another try.
    if (isPublished) keepPostDraft(image.id, '')
    return isPublished
  }

  return {
    text,
    write,
    topics,
    isSending,
    // Hands over the sending as a callback, so this call by itself sends nothing.
    post: (place: Pick<NewPost, 'topics' | 'comment'>) =>
      openPublishConfirm(() => send(() => publish(place)), { userScene: userSceneName(image), abilityName }),
  }
}

/** The server knows where a picture belongs. */
function useTopics(image: Result, abilityName?: string) {
  const [topics, setTopics] = useState<Pick<Topic, 'id' | 'name'>[]>([])

  useEffect(() => {
    let isCurrent = true
    subjectApi.getTopicsByImageIds([image.id]).then(
      ({ code, data }) => {
        // An answer for a picture that has been left, or a failed one, changes nothing: the topics
        // stay as they were and the opening isn't reported.
        if (!isCurrent || code !== 0) return
        setTopics(data.list)
        // Reported here rather than at the opening because the topic ids are known only now.
        tracker.action.post_button_click({
          image_id: image.id,
          app_id: image.appId,
          topic_id: topicIdsOf(data.list),
          user_scene: userSceneName(image),
          is_ai_video: isVideoGenForm(image.appInfo?.form) ? 1 : undefined,
          ability_name: abilityName,
          trace_info: getTraceInfo(image.appId),
        })
      },
      () => {},
    )
    // Marks the request as outdated when the picture changes or the editor closes; the request
    // itself runs on.
    return () => {
      isCurrent = false
    }
  }, [image.id])

  return topics
}
