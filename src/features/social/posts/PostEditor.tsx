/*
 * Lets a user write about a result and send it off as a post. The text, the topics and the sending
 * state live in usePostEditor, while this component holds just the choice whether the post is a
 * comment, too. Pressing the button joins the topics and that choice and hands them to the hook,
 * which already has the text. The hook also closes the editor after a success, so nothing here
 * waits for the outcome.
 */
import { type CSSProperties, useEffect, useRef, useState } from 'react'
import { ColorBackdrop } from '#/domain/apps/cover/ColorBackdrop'
import { MAX_COMMENT_LENGTH } from '#/domain/posts/comments/commentContent'
import { PostTextArea } from '#/domain/posts/PostTextArea'
import type { Result } from '#/domain/runs/model/readResult'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { PopupId } from '#/foundation/popupIds'
import { useScreenWidth } from '#/foundation/util/layoutContexts'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import { useKeyboardOffset } from '#/ui-kit/hooks/useKeyboardOffset'
import { AutoplayMedia } from '#/ui-kit/media/AutoplayMedia'
import { CheckRow } from './CheckRow'
import styles from './PostEditor.module.css'
import { TopicChip } from './TopicChip'
import { usePostEditor } from './usePostEditor'

export interface PostEditorProps {
  /** The result that everybody will see. */
  imageInfo: Result
  /**
   * Passed on for the usage reports; it isn't shown in the editor.
   */
  abilityName?: string
  /** The app on whose page the run began: the post can be a comment there, too. */
  commentOptions?: { relatedResourceId: Id }
}

/** A few words, and a result becomes a post. */
export function PostEditor({ imageInfo: image, abilityName, commentOptions }: PostEditorProps) {
  const fieldRef = useRef<HTMLTextAreaElement>(null)
  const { text, write, topics, isSending, post } = usePostEditor(image, abilityName)
  // Starts as chosen, so where the row is offered the post becomes a comment unless the user
  // unticks it.
  const [isComment, setIsComment] = useState(true)
  // Watches the text field through its ref, which is why the same ref goes to PostTextArea.
  const keyboard = useKeyboardOffset(fieldRef)
  const screenWidth = useScreenWidth()
  const url = image.url
  const { width, height } = image
  // Needs both an app to comment on and a result that is no film. The same value decides whether
  // the row is shown and whether the choice is sent, so a hidden tick can't take effect.
  const canComment = commentOptions !== undefined && !isVideoFileName(url)

  // Runs once after mounting, when the ref is set, so typing can begin without a tap.
  useEffect(() => fieldRef.current?.focus(), [])

  // Undefined and unwanted differ: without canComment the request carries no comment fields, while
  // an unticked row still sends the app's id along with isWanted false.
  const press = () =>
    post({ topics, comment: canComment ? { ...commentOptions, isWanted: isComment } : undefined })

  // While the field has focus, the page is padded by the keyboard's height to keep the footer
  // above it. Falling back to undefined removes the attribute and the padding altogether instead
  // of leaving a false value behind.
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
        <PostTextArea
          ref={fieldRef}
          className={styles.words}
          value={text}
          rows={3}
          maxLength={MAX_COMMENT_LENGTH}
          onChange={write}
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
