/*
 * Lays out a talk: the scenery behind it, the title, whatever the caller puts in as children, and
 * the field to write in. Both the first words and a running talk use it and differ only in
 * children, sending and waiting. The draft belongs to the caller; the field only reports what is
 * typed and when to send. Portraits and the head are made here, too, so that a clip is replaced by
 * its still in each of them.
 */
import { type CSSProperties, type ReactNode, useEffect, useRef } from 'react'
import { useUserStore } from '#/account/useUserStore'
import type { ChatbotCharacter } from '#/foundation/api/records/chats'
import type { Path } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { joinStaticBase } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { usePageDescription } from '#/ui-kit/feedback/ScreenName'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import type { Portraits } from '../conversation/Bubble'
import { MessageField } from '../conversation/MessageField'
import styles from './Room.module.css'
import type { Draft } from './useDraft'

const PORTRAIT_PX = 36
const HEAD_PX = 88
/** Blurred, few pixels are enough. */
const SCENERY_PX = 48

/** A character may be a clip: its still stands for it. */
const stillOf = ({ avatar, background }: ChatbotCharacter): Path =>
  isVideoFileName(avatar) ? background : avatar

/**
 * For a visitor ofUser is the empty user id itself and not an avatar. The character's path is
 * joined to the static base, while the user's image is passed as it is.
 */
export function usePortraits(character: ChatbotCharacter): Portraits {
  const { userId, userName, userImage } = useUserStore(state => state.userState)
  return {
    ofCharacter: (
      <UserAvatar size={PORTRAIT_PX} imageSrc={joinStaticBase(stillOf(character))} name={character.name} />
    ),
    ofUser: userId && <UserAvatar size={PORTRAIT_PX} imageSrc={userImage} name={userName} userId={userId} />,
  }
}

/** Who it is, above the first words. */
export const CharacterHead = ({ character }: { character: ChatbotCharacter }) => (
  <header className={styles.head}>
    <UserAvatar
      size={HEAD_PX}
      imageSrc={joinStaticBase(stillOf(character))}
      name={character.name}
      className={styles.portrait}
    />
    <h2 className={styles.name}>
      <bdi>{character.name}</bdi>
    </h2>
    <p dir="auto" className={styles.about}>
      {character.introduction}
    </p>
  </header>
)

/**
 * Who renders the room owns the draft and decides what sending does; isWaiting adds a reason to
 * hold sending back besides an empty draft.
 */
interface RoomProps {
  character: ChatbotCharacter
  /** The picture whose colours fill the room. */
  scenery?: Path
  draft: Draft
  onSend: () => void
  isWaiting?: boolean
  /** What was said. */
  children: ReactNode
}

/** The place of a talk: in the light of the character's last picture. */
export function Room({ character, scenery, draft, onSend, isWaiting = false, children }: RoomProps) {
  const fieldRef = useRef<HTMLTextAreaElement>(null)
  // The first that isn't empty: the picture from the talk, then the character's background, then
  // its still. An empty string falls through as well, which ?? would not do.
  const picture = scenery || character.background || stillOf(character)
  usePageDescription(character.introduction)
  // Once on mount, so typing can start at once; without preventScroll the browser could scroll the
  // page to the field.
  useEffect(() => fieldRef.current?.focus({ preventScroll: true }), [])

  return (
    <div
      className={styles.room}
      style={
        {
          '--scenery': `url("${cdnImageUrl(joinStaticBase(picture), { resize: SCENERY_PX })}")`,
        } as CSSProperties
      }
    >
      <section className={styles.talk}>
        <h1 className={styles.title}>{character.name}</h1>
        {children}
        <div className={styles.field}>
          <MessageField
            ref={fieldRef}
            text={draft.text}
            onChange={draft.type}
            onSend={onSend}
            isWaiting={isWaiting || !draft.text.trim()}
          />
        </div>
        <p className={styles.note}>{i18n.get('Chatbot_Web_Privacy_Desc')}</p>
      </section>
    </div>
  )
}
