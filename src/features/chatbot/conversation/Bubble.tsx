/*
 * Renders one message of a conversation according to its role and state. Bubble sends the user's
 * messages to OwnBubble, those of the system to PhotoMessage and the rest to Answer. Nothing is
 * kept here: state and text come with the message, and the buttons call the store's talk
 * functions, whose results return as changed messages.
 */
import type { ReactNode } from 'react'
import type { Ms } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import type { ChatMessage } from '../model/ChatMessage'
import { parseChatContent } from '../model/parseChatContent'
import { PhotoMessage } from '../photos/PhotoMessage'
import { askAgain, askToGoOn, sendAgain } from '../store/talk'
import styles from './Bubble.module.css'
import { TypingMoons } from './TypingMoons'

/** With room at the sides, one sees who speaks. */
export interface Portraits {
  ofCharacter: ReactNode
  ofUser: ReactNode
}

interface BubbleProps {
  message: ChatMessage
  /** What arrived after this came before one's eyes, and moves in. */
  shownSince: Ms
  /**
   * Puts a button under the bubble that asks the character to continue. The user's own messages
   * ignore it.
   */
  canGoOn?: boolean
  /** Who answers. Sides and colours tell it to those who see them. */
  speaker?: string
  portraits?: Portraits
}

/** What was said, by the user or the character. */
export function Bubble({ message, shownSince, canGoOn = false, speaker, portraits }: BubbleProps) {
  // A message without an arrival time counts as 0 and so does not move in. With shownSince at
  // 5000, one that arrived at 5001 is fresh and one at 5000 is not.
  const isFresh = (message.arrivedAt ?? 0) > shownSince
  if (message.role === 'user') {
    return (
      <OwnBubble message={message} isFresh={isFresh}>
        {portraits?.ofUser}
      </OwnBubble>
    )
  }
  return (
    <div className={classNames(styles.row, portraits && styles.besides, isFresh && styles.fresh)}>
      {portraits?.ofCharacter}
      {message.role === 'system' ? (
        <PhotoMessage message={message} />
      ) : (
        <Answer message={message} isFresh={isFresh} speaker={speaker} />
      )}
      {canGoOn && (
        <Button
          type="function"
          size="small"
          icon="base-goOn"
          iconConfig={{ size: 16 }}
          onClick={() => askToGoOn(message.conversationId)}
        >
          {i18n.get('Chatbot_Message_Goon')}
        </Button>
      )}
    </div>
  )
}

interface OwnBubbleProps {
  message: ChatMessage
  isFresh: boolean
  children: ReactNode
}

/**
 * The text stays in place in every state; only the sign before it changes, a spinner while sending
 * and a retry button after a failure. The children are the user's portrait and come last in the
 * row.
 */
function OwnBubble({ message, isFresh, children }: OwnBubbleProps) {
  const { state, content } = message
  return (
    <div className={classNames(styles.row, styles.mine, isFresh && styles.fresh)}>
      {state === 'SENDING' && <Spinner size={20} className={styles.sending} />}
      {state === 'FAILURE' && (
        <button
          type="button"
          className={styles.failed}
          aria-label={i18n.get('Chatbot_Message_Try_Again')}
          onClick={() => void sendAgain(message)}
        >
          <SvgIcon icon="base-error" size={24} />
        </button>
      )}
      <p dir="auto" className={styles.said}>
        {content}
      </p>
      {children}
    </div>
  )
}

interface AnswerProps {
  message: ChatMessage
  isFresh: boolean
  speaker?: string
}

/**
 * The states without a finished text are dealt with first, so the content is parsed only when
 * neither waiting nor failure applies.
 */
function Answer({ message, isFresh, speaker }: AnswerProps) {
  const { state, content } = message
  if (state === 'SENDING' || state === 'WAITING') {
    return (
      <p className={styles.says}>
        <TypingMoons />
      </p>
    )
  }
  // The whole bubble is the button here, so a tap anywhere on it asks for the answer again.
  if (state === 'FAILURE') {
    return (
      <button
        type="button"
        className={classNames(styles.says, styles.lost)}
        onClick={() => void askAgain(message)}
      >
        {i18n.get('Chatbot_Message_Try_Again_Tip')}
        <span className={styles.again}>
          <SvgIcon icon="base-change" size={14} />
          {i18n.get('Chatbot_Message_Try_Again')}
        </span>
      </button>
    )
  }
  // Splits the text into actions and spoken lines, which are styled differently. If the parser
  // finds no segments, the content is shown as it is, so the bubble does not lose its text.
  const segments = parseChatContent(content)
  return (
    <p dir="auto" className={classNames(styles.says, isFresh && styles.answer)}>
      {speaker && <bdi className={styles.speaker}>{speaker}: </bdi>}
      {segments.length === 0 && content}
      {segments.map(({ type, text }, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: The parts of a message never change their places.
        <span key={at} className={type === 'action' ? styles.action : styles.line}>
          {text}
        </span>
      ))}
    </p>
  )
}
