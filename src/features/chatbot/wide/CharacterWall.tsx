/*
 * Shows the characters as a wall of tiles, more of them as PagedItems asks for them. The list
 * lives in the chat store, not here, so it outlasts the wall and is there at once on the next
 * visit. Each tile links to the character's page by its name in the address.
 */
import { useEffect, useState } from 'react'
import { PagedItems } from '#/domain/apps/lists/PagedItems'
import type { ChatbotCharacter } from '#/foundation/api/records/chats'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import page from '#/wide-kit/page.module.css'
import { PortraitMedia } from '../lists/PortraitMedia'
import { useChatStore } from '../store/useChatStore'
import { CharacterWallSkeleton } from './CharactersOutline'
import styles from './CharacterWall.module.css'

const PORTRAIT_PX = 320

/** Everybody one can talk to. */
export function CharacterWall() {
  const characters = useChatStore(state => state.characters)
  const loadMore = useChatStore(state => state.loadMoreCharacters)

  // Reads the store directly, so the effect depends on nothing and runs on mount only. A list with
  // items is kept as it is, with the pages loaded so far; an empty one is asked for again at each
  // mount.
  useEffect(() => {
    if (useChatStore.getState().characters.items.length === 0)
      void useChatStore.getState().refreshCharacters()
  }, [])

  return (
    <div className={page.page}>
      <h1 className={page.title}>{i18n.get('Chatbot_Message_More')}</h1>
      <PagedItems
        list={characters}
        loadMore={() => void loadMore()}
        skeleton={<CharacterWallSkeleton />}
        empty={<ErrorView type={ErrorViewType.POST_EMPTY} imageSize="large" />}
      >
        {items => (
          <ul className={styles.wall}>
            {items.map(character => (
              <li key={character.id}>
                <CharacterTile character={character} />
              </li>
            ))}
          </ul>
        )}
      </PagedItems>
    </div>
  )
}

function CharacterTile({ character }: { character: ChatbotCharacter }) {
  const { name, introduction, urlName } = character
  // Turned on by the portrait once it is ready. False is passed on as undefined, which leaves the
  // data-ready attribute out; "false" would still match a selector that only asks whether it is
  // there.
  const [isReady, setIsReady] = useState(false)
  return (
    <ScreenLink
      to={PopupId.CharactersPage}
      params={{ characterName: urlName.toLowerCase() }}
      className={styles.card}
      data-ready={isReady || undefined}
    >
      <PortraitMedia character={character} width={PORTRAIT_PX} onReady={() => setIsReady(true)} />
      <span className={styles.words}>
        <bdi className={styles.name}>{name}</bdi>
        <span dir="auto" className={styles.about}>
          {introduction}
        </span>
      </span>
    </ScreenLink>
  )
}
