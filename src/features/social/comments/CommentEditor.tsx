/*
 * Lets the user write a comment from typed words, quick phrases, stickers and one picture, and
 * sends it. The words live in an editable element that React does not fill: `readText` turns its
 * nodes into stored content, and `change` puts that into state and into `commentDraftCache`, so a
 * closed editor finds its draft again. Code that alters the field itself must call `readText`
 * afterwards. While a comment is being sent the field is locked, and additions gather in a second
 * draft under `nextId`. `deliver` makes that the new draft after success, and `finish` joins it to
 * the unsent one after a failure.
 */
import { type MouseEvent, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { lengthOfContent, MAX_COMMENT_LENGTH } from '#/domain/posts/comments/commentContent'
import { type CommentDraft, commentDraftCache } from '#/domain/posts/comments/commentDraftCache'
import type { CommentEditorProps } from '#/domain/posts/comments/openCommentEditor'
import type { PublicationId } from '#/foundation/api/records/common'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { withStaticBase } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { useSending } from '#/foundation/state/useSending'
import { Toast } from '#/foundation/util/Toast'
import { openStack, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Chip } from '#/ui-kit/controls/Chip'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { useKeyboardRoom } from '#/ui-kit/hooks/useKeyboardRoom'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './CommentEditor.module.css'
import { caretToEnd, fillField, insertIntoField, readField } from './commentFieldContent'
import { StickerSelector } from './StickerSelector'

const PICTURE_WIDTH = 500
/**
 * The number of text keys, which count from 1: index 0 reads 'QuickComment_Text_1' and index 50
 * the last, 'QuickComment_Text_51'.
 */
const QUICK_PHRASES = 51

/** A press beside the field would take the focus from it, and the keyboard away. */
const keepFocus = (event: MouseEvent) => event.preventDefault()

/** Where a comment is written. What is in it stays until it is sent. */
export function CommentEditor({
  cacheId,
  replyTo,
  onSend,
  track,
  defaultPost,
  relatedAppPubId,
}: CommentEditorProps) {
  const fieldRef = useRef<HTMLDivElement>(null)
  // A picture given by the opener takes the place of the cached one, while the cached words stay.
  const [draft, setDraft] = useState<CommentDraft>(() => {
    const { text, image } = commentDraftCache.read(cacheId)
    return { text, image: defaultPost ?? image }
  })
  // `finish` is handed the outcome of `deliver`: true closes the editor, false keeps it open.
  const { isSending, send } = useSending(`comment ${cacheId}`, finish)
  const [isGridOpen, setIsGridOpen] = useState(false)
  const keyboardRoom = useKeyboardRoom(fieldRef)
  // What is tapped while the comment is on its way waits for the next one.
  const nextId = `${cacheId} next`
  const { text, image } = draft
  const length = lengthOfContent(text)
  const placeholder = replyTo
    ? i18n.get('Comment_ReplyTo_Placeholder', { name: replyTo })
    : i18n.get('Comment_Placeholder')

  // Fills the field before the browser paints, so the draft does not flash in late. The caret goes
  // behind the last word, ready to write on.
  useLayoutEffect(() => {
    const field = fieldRef.current
    if (!field) return
    fillField(field, commentDraftCache.read(cacheId).text)
    field.focus({ preventScroll: true })
    caretToEnd(field)
  }, [cacheId])

  useEffect(() => {
    // The initial state only read the cache, so a given picture has to be saved here, or it would
    // be lost if the editor closed before the first change.
    if (defaultPost) commentDraftCache.save(cacheId, draft)
    tracker.action.enter_comment(track)
  }, [])

  // Takes only the parts that change. During sending they are merged into the waiting draft and
  // leave `draft` alone, so what is on its way stays what was shown.
  function change(part: Partial<CommentDraft>) {
    if (isSending) {
      commentDraftCache.save(nextId, { ...commentDraftCache.read(nextId), ...part })
      return
    }
    const next = { ...draft, ...part }
    setDraft(next)
    commentDraftCache.save(cacheId, next)
  }

  function readText() {
    const field = fieldRef.current
    if (!field || isSending) return
    const typed = readField(field)
    // Browsers leave a line break behind in an emptied field, which would hide the placeholder.
    const content = typed === '\n' ? '' : typed
    // Removes the leftover nodes too, because the placeholder needs a field that is really empty.
    if (!content) field.replaceChildren()
    // `length` is still that of the last drawn draft, so the message comes only when the limit is
    // crossed. With a limit of 100, going from 100 to 101 shows it and going from 101 to 102 does
    // not. Content that is too long is kept, but the send button is disabled.
    if (lengthOfContent(content) > MAX_COMMENT_LENGTH && length <= MAX_COMMENT_LENGTH) {
      Toast.error(i18n.get('PostDetails_Content_Exceed_Toast'))
    }
    change({ text: content })
  }

  function closeGrid() {
    setIsGridOpen(false)
    fieldRef.current?.focus({ preventScroll: true })
  }

  function insert(content: string) {
    const field = fieldRef.current
    if (!field) return
    // The field is locked now, so a phrase or sticker is added to the end of the waiting text
    // instead.
    if (isSending) change({ text: commentDraftCache.read(nextId).text + content })
    else {
      // Changing nodes from code fires no input event, so the draft has to be read again by hand.
      insertIntoField(field, content)
      readText()
    }
    closeGrid()
  }

  function toggleGrid() {
    if (isGridOpen) return closeGrid()
    // The stickers take the keyboard's place.
    fieldRef.current?.blur()
    // Comes after the blur. Focusing the field again closes the grid through `onFocus`.
    setIsGridOpen(true)
  }

  function choosePicture(appId: PublicationId) {
    fieldRef.current?.blur()
    openStack(PopupId.CommentImageSelector, {
      appId,
      // The picture enters the draft first. The focus returns only once the selector has been
      // popped, as the field lies beneath it until then.
      onSelector: async chosen => {
        change({ image: chosen })
        await popStack(PopupId.CommentImageSelector)
        fieldRef.current?.focus({ preventScroll: true })
      },
    })
  }

  async function deliver() {
    // Sends the draft as it was drawn at the tap. An answer of false stops here, so nothing is
    // counted and the cached draft survives.
    const isSent = await onSend(draft)
    if (!isSent) return false
    // Words with a picture count as 'text_image' and words alone as 'text'. A picture without
    // words is settled below as 'image'.
    const words = image && length > 0 ? 'text_image' : 'text'
    tracker.action.submit_comment({
      ...track,
      user_scene: track.user_scene ?? '',
      content_type: image && length === 0 ? 'image' : words,
    })
    // Overwrites the sent draft with what gathered meanwhile, so the next time the editor opens it
    // starts from that and not from the sent words.
    commentDraftCache.save(cacheId, commentDraftCache.take(nextId))
    return true
  }

  function finish(isSent: boolean) {
    if (isSent) {
      void popStack(PopupId.CommentEditor)
      return
    }
    const field = fieldRef.current
    const next = commentDraftCache.take(nextId)
    // The unsent words are still in the field, so the waiting ones are inserted there and the
    // whole is read back. Of two pictures the unsent comment's own wins, and the waiting one is
    // used only if it had none.
    if (field && next.text) insertIntoField(field, next.text)
    change({ text: field ? readField(field) : text, image: image ?? next.image })
  }

  return (
    <div className={styles.editor} style={{ paddingBlockEnd: keyboardRoom }}>
      <h2 hidden>{i18n.get(replyTo ? 'Comment_Reply_Action' : 'Comment_Empty_Btn_Text')}</h2>
      <div className={styles.phrases}>
        {Array.from({ length: QUICK_PHRASES }, (_, index) => {
          const phrase = i18n.get(`QuickComment_Text_${index + 1}` as TextKey)
          return (
            <Chip key={phrase} onMouseDown={keepFocus} onClick={() => insert(phrase)}>
              {phrase}
            </Chip>
          )
        })}
      </div>
      {/* biome-ignore lint/a11y/useSemanticElements: stickers stand among the words */}
      <div
        ref={fieldRef}
        role="textbox"
        tabIndex={0}
        aria-multiline
        aria-label={placeholder}
        contentEditable="plaintext-only"
        data-placeholder={placeholder}
        className={styles.field}
        // What is being sent stays as it is.
        onBeforeInput={event => isSending && event.preventDefault()}
        onInput={readText}
        onFocus={() => setIsGridOpen(false)}
      />
      {image && (
        <div className={styles.picture}>
          <img src={cdnImageUrl(withStaticBase(image.path), { resize: PICTURE_WIDTH })} alt="" />
          <button
            type="button"
            className={styles.remove}
            aria-label={i18n.get('Remix_Describe_Remove')}
            onMouseDown={keepFocus}
            onClick={() => change({ image: undefined })}
          >
            <SvgIcon icon="base-close" size={14} />
          </button>
        </div>
      )}
      <div className={styles.tools}>
        <HeaderButton
          icon={isGridOpen ? 'base-keyBoard' : 'base-smile'}
          aria-label={i18n.get(isGridOpen ? 'Comment_Keyboard_Label' : 'Comment_Stickers_Label')}
          className={isGridOpen ? styles.chosen : undefined}
          onMouseDown={keepFocus}
          onClick={toggleGrid}
        />
        {relatedAppPubId && (
          <HeaderButton
            icon="base-time"
            aria-label={i18n.get('HistoryImagePopup_Title')}
            onClick={() => choosePicture(relatedAppPubId)}
          />
        )}
        <Button
          className={styles.send}
          disabled={(length === 0 && !image) || length > MAX_COMMENT_LENGTH}
          loading={isSending}
          onMouseDown={keepFocus}
          onClick={() => send(deliver)}
        >
          {i18n.get('Comment_Send')}
        </Button>
      </div>
      {isGridOpen && <StickerSelector onSelect={insert} />}
    </div>
  )
}
