import { type ReactNode, useEffect, useRef, useState } from 'react'
import type { ChatbotCharacter } from '#/foundation/api/records/chats'
import { ensureAbsoluteImageUrl } from '#/foundation/media/assetUrls'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { classNames } from '#/ui-kit/classNames'
import type { ChatOpener } from '../openChatbotConversation'
import styles from './CharacterCard.module.css'
import { KindTag } from './KindTag'

/** The share of a moving portrait that must be in view for it to move. */
const SEEN_SHARE = 0.1

interface CharacterPortraitProps {
  character: ChatbotCharacter
  width: number
  /** With where the portrait is, and what it shows. */
  onOpen: (portrait: ChatOpener) => void
  className?: string
  children: ReactNode
}

/** Somebody to talk to. The card fades in once the portrait is there. */
export function CharacterPortrait({ character, width, onOpen, className, children }: CharacterPortraitProps) {
  const { avatar, background } = character
  const [isLoaded, setIsLoaded] = useState(false)
  const frameRef = useRef<HTMLSpanElement>(null)
  const show = () => setIsLoaded(true)

  function open() {
    const frame = frameRef.current
    const { x = 0, y = 0, width = 0, height = 0 } = frame?.getBoundingClientRect() ?? {}
    const preview = frame?.querySelector('img')?.currentSrc
    onOpen({ preview, wrapperAnim: { rect: { x, y, width, height } } })
  }

  const address = ensureAbsoluteImageUrl(avatar)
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
        {isVideoFileName(address) ? (
          <MovingPortrait src={address} poster={ensureAbsoluteImageUrl(background)} onReady={show} />
        ) : (
          <img
            src={fittingImageUrl(address, width)}
            alt=""
            className={styles.picture}
            onLoad={show}
            // The words say enough to choose by.
            onError={show}
          />
        )}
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

function MovingPortrait({ src, poster, onReady }: { src: string; poster: string; onReady: () => void }) {
  const ref = useRef<HTMLVideoElement>(null)

  useEffect(() => {
    const video = ref.current
    if (!video || wantsLessMotion()) return
    const observer = new IntersectionObserver(
      entries => {
        if (entries[entries.length - 1].isIntersecting) video.play().catch(() => {})
        else video.pause()
      },
      { threshold: SEEN_SHARE },
    )
    observer.observe(video)
    return () => observer.disconnect()
  }, [])

  return (
    <video
      ref={ref}
      src={src}
      poster={poster}
      muted
      loop
      playsInline
      preload="metadata"
      aria-hidden
      className={styles.picture}
      onLoadedMetadata={onReady}
      onError={onReady}
    />
  )
}
