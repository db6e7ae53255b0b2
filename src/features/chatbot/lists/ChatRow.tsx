/*
 * Draws a conversation as a button with face, unread count, name, time and one line about its
 * newest message. That line is the photo label if previewOf reports a photo, else the state of an
 * unfinished or lost reply, else the preview text. A character that is gone keeps its row, but a
 * click only brings a toast.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { ensureAbsoluteImageUrl } from '#/foundation/media/assetUrls'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { DateTime } from '#/foundation/util/DateTime'
import { Toast } from '#/foundation/util/Toast'
import { classNames } from '#/ui-kit/classNames'
import { CountBadge } from '#/ui-kit/feedback/CountBadge'
import type { ChatMessage } from '../model/ChatMessage'
import { previewOf } from '../model/previewOf'
import type { Chat } from '../store/useChatStore'
import styles from './ChatRow.module.css'
import { KindTag } from './KindTag'

/**
 * The size asked of fittingImageUrl for a still face. A video is loaded from its address as it is.
 */
const PICTURE_PX = 68
const OFFICIAL = 0
/**
 * Compared with chatbot.state, while OFFICIAL is compared with chatbot.type. The equal values
 * don't make them interchangeable.
 */
const GONE = 0

/** One conversation: with whom, and how it stands. */
export function ChatRow({ chat, onOpen }: { chat: Chat; onOpen: () => void }) {
  const { chatbot, unReadCount, activeAt, messages } = chat
  // Who made a character may have named it anew for this conversation.
  const { name, avatar } = chatbot.type === OFFICIAL ? chatbot : chat
  const isGone = chatbot.state === GONE
  const { isPhoto, text } = previewOf(messages)

  // The button stays enabled for a character that is gone; disabled, it could not bring the toast.
  function open() {
    if (isGone) Toast.error(i18n.get('Chatbot_Message_New_Disable_Tip'))
    else onOpen()
  }

  // The message at index 0 is taken for the newest, so the store's order matters here.
  return (
    <button
      type="button"
      className={classNames(styles.row, unReadCount > 0 && styles.unread, isGone && styles.gone)}
      onClick={open}
    >
      <span className={styles.face}>
        <Face src={ensureAbsoluteImageUrl(avatar)} />
        <span className={styles.count}>
          <CountBadge count={unReadCount} />
        </span>
      </span>
      <span className={styles.words}>
        <span className={styles.names}>
          <bdi className={styles.name}>{name}</bdi>
          <KindTag kind={chatbot.personaType} />
          <bdi className={styles.time}>{DateTime.from(activeAt).showTime()}</bdi>
        </span>
        <span dir="auto" className={styles.last}>
          {isPhoto ? i18n.get('Chatbot_Image_Message_Desc') : describeReply(messages[0]) || text}
        </span>
      </span>
    </button>
  )
}

/** Of a reply that has no words yet, or was lost. */
function describeReply(newest?: ChatMessage): string {
  // The empty string makes the caller fall back to the preview text. It is also the answer when
  // there are no messages.
  if (newest?.role !== 'model') return ''
  if (newest.state === 'WAITING') return i18n.get('Chatbot_Replaying')
  return newest.state === 'FAILURE' ? i18n.get('Chatbot_Message_Try_Again_Tip') : ''
}

function Face({ src }: { src: string }) {
  // Nothing here plays the video, so the face stands still even if the avatar is a moving one.
  if (isVideoFileName(src))
    return <video src={src} muted playsInline className={styles.picture} aria-hidden />
  return <img src={fittingImageUrl(src, PICTURE_PX)} alt="" loading="lazy" className={styles.picture} />
}
