/*
 * Lets the user add words to a result and publish it. The text, the sending state and the post
 * action come from usePostEditor; this component only lays them out beside the picture and puts
 * the cursor into the field.
 */
import { type CSSProperties, useEffect, useRef } from 'react'
import { MAX_COMMENT_LENGTH } from '#/domain/posts/comments/commentContent'
import { PostTextArea } from '#/domain/posts/PostTextArea'
import { i18n } from '#/foundation/i18n/i18n'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { Button } from '#/ui-kit/controls/Button'
import { AutoplayMedia } from '#/ui-kit/media/AutoplayMedia'
import { ClosePage } from '#/wide-kit/ClosePage'
import type { PostEditorProps } from '../posts/PostEditor'
import { usePostEditor } from '../posts/usePostEditor'
import styles from './PostPublishPage.module.css'

/**
 * Passed to fittingImageUrl for the preview beside the form.
 */
const PICTURE_PX = 360

/** A result on its way to everybody, with a few words beside it. */
export function PostPublishPage({ imageInfo: image, abilityName }: PostEditorProps) {
  const fieldRef = useRef<HTMLTextAreaElement>(null)
  const { text, write, isSending, post } = usePostEditor(image, abilityName)
  const { width, height } = image

  // Runs once after mounting, when the field exists; later renders don't pull the focus back.
  useEffect(() => fieldRef.current?.focus(), [])

  // The ratio reserves the picture's shape: 1200 by 800 gives 1.5, while 0 by 0 gives NaN and
  // falls back to 1. The button sends an empty topic list, and its loading state follows
  // isSending.
  return (
    <section className={styles.page}>
      <AutoplayMedia
        src={fittingImageUrl(image.url, PICTURE_PX)}
        className={styles.picture}
        style={{ '--ratio': width / height || 1 } as CSSProperties}
      />
      <div className={styles.side}>
        <h1 className={styles.title}>{i18n.get('PostPublishPage_Post_Title')}</h1>
        <ClosePage id={PopupId.PostEditor} />
        <div className={styles.field}>
          <h2>{i18n.get('PostPublishPage_Post_Description')}</h2>
          <PostTextArea
            ref={fieldRef}
            rows={5}
            className={styles.words}
            value={text}
            maxLength={MAX_COMMENT_LENGTH}
            onChange={write}
          />
        </div>
        <Button size="large" icon="base-post" loading={isSending} onClick={() => post({ topics: [] })}>
          {i18n.get('PostPublishPage_Post_Button')}
        </Button>
      </div>
    </section>
  )
}
