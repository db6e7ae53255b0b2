/*
 * Draws a character as a button around its portrait and, when clicked, hands over where that
 * portrait stands and which picture it shows. CharacterPortrait holds the frame, the fade-in and
 * the click, and takes the words as children. CharacterCard fills it with the kind, the name and
 * the introduction.
 */
import { type ReactNode, useRef, useState } from 'react'
import type { ChatbotCharacter } from '#/foundation/api/records/chats'
import { classNames } from '#/ui-kit/classNames'
import type { ChatOpener } from '../openChatbotConversation'
import styles from './CharacterCard.module.css'
import { KindTag } from './KindTag'
import { PortraitMedia } from './PortraitMedia'

interface CharacterPortraitProps {
  character: ChatbotCharacter
  /**
   * Goes on to PortraitMedia to choose a picture of fitting size. It does not set the width of the
   * card.
   */
  width: number
  /** With where the portrait is, and what it shows. */
  onOpen: (portrait: ChatOpener) => void
  className?: string
  children: ReactNode
}

/** Somebody to talk to. The card fades in once the portrait is there. */
export function CharacterPortrait({ character, width, onOpen, className, children }: CharacterPortraitProps) {
  const [isLoaded, setIsLoaded] = useState(false)
  const frameRef = useRef<HTMLSpanElement>(null)

  function open() {
    const frame = frameRef.current
    // Measured at the click, because scrolling moves the frame. Without a frame an empty rectangle
    // is handed over.
    const rect = frame?.getBoundingClientRect() ?? new DOMRect()
    // The address the browser really loaded. A moving portrait has no img, so preview is undefined
    // there.
    const preview = frame?.querySelector('img')?.currentSrc
    onOpen({ preview, wrapperAnim: { rect } })
  }

  // The frame has its shape before the picture comes, so loading doesn't change its height. A
  // character without sizes gets 3 / 4.
  return (
    <button
      type="button"
      className={classNames(styles.card, isLoaded && styles.shown, className)}
      onClick={open}
    >
      <span
        ref={frameRef}
        className={styles.frame}
        style={{ aspectRatio: `${character.width || 3} / ${character.height || 4}` }}
      >
        <PortraitMedia character={character} width={width} onReady={() => setIsLoaded(true)} />
      </span>
      {children}
    </button>
  )
}

/** With what the character is, and a few words about it. */
export function CharacterCard(props: Omit<CharacterPortraitProps, 'children'>) {
  const { name, introduction, personaType } = props.character
  return (
    <CharacterPortrait {...props}>
      <KindTag kind={personaType} isOnPicture />
      <span className={styles.words}>
        <bdi className={styles.name}>{name}</bdi>
        <span dir="auto" className={styles.about}>
          {introduction}
        </span>
      </span>
    </CharacterPortrait>
  )
}
