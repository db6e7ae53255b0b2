import { type ChangeEvent, type CSSProperties, useEffect, useRef, useState } from 'react'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { getTraceInfo } from '#/analytics/context/loggingContext'
import { tracker } from '#/analytics/tracker'
import { ColorBackdrop } from '#/domain/apps/cover/ColorBackdrop'
import { isVideoGenForm } from '#/domain/apps/model/abilityName'
import { parseSizeTag } from '#/domain/apps/model/resultSize'
import { MAX_COMMENT_LENGTH } from '#/domain/posts/comments/commentContent'
import { TopicChip } from '#/domain/posts/TopicChip'
import type { Result } from '#/domain/runs/model/readResult'
import type { Id } from '#/foundation/api/records/common'
import type { Topic } from '#/foundation/api/records/posts'
import { subjectApi } from '#/foundation/api/subjectApi'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { i18n } from '#/foundation/i18n/i18n'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { PopupId } from '#/foundation/popupIds'
import { useSending } from '#/foundation/state/useSending'
import { useScreenWidth } from '#/foundation/util/layoutContexts'
import { Toast } from '#/foundation/util/Toast'
import { openStack, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import { useKeyboardOffset } from '#/ui-kit/hooks/useKeyboardOffset'
import { AutoplayMedia } from '#/ui-kit/media/AutoplayMedia'
import { CheckRow } from './CheckRow'
import styles from './PostEditor.module.css'
import { keepPostDraft, readPostDraft } from './postDrafts'
import { closeEditor, publishPost, topicIdsOf } from './publishPost'

export interface PostEditorProps {
  /** The result that everybody will see. */
  imageInfo: Result
  abilityName?: string
  /** The app on whose page the run began: the post can be a comment there, too. */
  commentOptions?: { relatedResourceId: Id }
}

/** A few words, and a result becomes a post. */
export function PostEditor({ imageInfo: image, abilityName, commentOptions }: PostEditorProps) {
  const fieldRef = useRef<HTMLTextAreaElement>(null)
  const [text, setText] = useState(() => readPostDraft(image.id))
  const [isComment, setIsComment] = useState(true)
  const { isSending, send } = useSending(`post ${image.id}`, isSent => isSent && closeEditor())
  const topics = useTopics(image, abilityName)
  const keyboard = useKeyboardOffset(fieldRef)
  const url = image.url
  const { width, height } = parseSizeTag(image.creationInfo)
  const canComment = commentOptions !== undefined && !isVideoFileName(url)

  useEffect(() => fieldRef.current?.focus(), [])

  function type({ target }: ChangeEvent<HTMLTextAreaElement>) {
    let { value } = target
    if (value.trim().length > MAX_COMMENT_LENGTH) {
      Toast.error(i18n.get('PostDetails_Content_Exceed_Toast'))
      value = value.slice(0, MAX_COMMENT_LENGTH)
    }
    setText(value)
    keepPostDraft(image.id, value)
  }

  async function publish() {
    const isPublished = await publishPost({
      image,
      content: text.trim(),
      topics,
      abilityName,
      comment: canComment ? { ...commentOptions, isWanted: isComment } : undefined,
    })
    if (isPublished) keepPostDraft(image.id, '')
    return isPublished
  }

  function press() {
    if (useUserBehaviorStore.getState().isPublishedImage) {
      send(publish)
      return
    }
    const publishCb = () => send(publish)
    openStack(PopupId.PublishPrivacy, { publishCb, userScene: userSceneName(image), abilityName })
  }

  const screenWidth = useScreenWidth()

  return (
    <div
      className={styles.page}
      data-typing={keyboard.focus || undefined}
      style={{ paddingBottom: keyboard.focus ? keyboard.bottom : undefined }}
    >
      <ColorBackdrop src={image.stillUrl} className={styles.glow} />
      <h1 hidden>{i18n.get('PostPublishPage_Post_Button')}</h1>
      <Header onBack={() => popStack(PopupId.PostEditor)} />
      <main className={styles.content}>
        <AutoplayMedia
          src={fittingImageUrl(url, screenWidth)}
          className={styles.picture}
          style={{ '--ratio': width / height } as CSSProperties}
        />
        <textarea
          ref={fieldRef}
          // An empty field would count as left to right, and so would its placeholder.
          dir={text ? 'auto' : undefined}
          className={styles.words}
          value={text}
          rows={3}
          aria-label={i18n.get('PostPublishPage_Initial_Text')}
          placeholder={`${i18n.get('PostPublishPage_Initial_Text')}...`}
          onChange={type}
        />
        <div className={styles.topics}>
          {topics.map(topic => (
            <TopicChip key={topic.id} topic={topic} isPlain />
          ))}
        </div>
      </main>
      <footer className={styles.bar}>
        {canComment && (
          <div className={styles.comment}>
            <CheckRow isChecked={isComment} onChange={setIsComment}>
              {i18n.get('PostPublishPage_AllowComment_Text')}
            </CheckRow>
          </div>
        )}
        <Button size="large" block className={styles.post} loading={isSending} onClick={press}>
          {i18n.get('PostPublishPage_Post_Button')}
        </Button>
      </footer>
    </div>
  )
}

/** The server knows where a picture belongs. */
function useTopics(image: Result, abilityName?: string) {
  const [topics, setTopics] = useState<Pick<Topic, 'id' | 'name'>[]>([])

  useEffect(() => {
    let isCurrent = true
    subjectApi.getTopicsByImageIds([image.id]).then(
      ({ code, data }) => {
        if (!isCurrent || code !== 0) return
        setTopics(data.list)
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
    return () => {
      isCurrent = false
    }
  }, [image.id])

  return topics
}
