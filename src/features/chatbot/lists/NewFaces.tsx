/*
 * Offers the characters that appear in none of the store's chats as a row of tiles, each of which
 * starts a chat. Both lists are read from the store, so a character leaves the row once a chat
 * with it is there.
 */
import { useEffect } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { startChat } from '../startChat'
import { useChatStore } from '../store/useChatStore'
import { CharacterPortrait } from './CharacterCard'
import styles from './NewFaces.module.css'

const TILE_PX = 112

/** Whom the user has not talked to yet, in a row that runs off the edge. */
export function NewFaces() {
  const { items } = useChatStore(state => state.characters)
  const chats = useChatStore(state => state.chats)
  // A chat without a character gives undefined, which matches nobody. Of a, b and c, with a chat
  // for b, a and c remain.
  const known = Object.values(chats).map(({ chatbot }) => chatbot?.id)
  const strangers = items.filter(({ id }) => !known.includes(id))

  // Fills only an empty store. Further pages are not asked for from here.
  useEffect(() => {
    if (useChatStore.getState().characters.items.length === 0)
      void useChatStore.getState().refreshCharacters()
  }, [])

  if (strangers.length === 0) return null
  // The 3 by 4 size goes to the portrait only; startChat gets the character with its own sizes.
  return (
    <section className={styles.section}>
      <h2 className={styles.title}>{i18n.get('Chatbot_NewFaces_Title')}</h2>
      <ul className={styles.row}>
        {strangers.map(character => (
          <li key={character.id}>
            <CharacterPortrait
              // All of one height, whatever their pictures are like.
              character={{ ...character, width: 3, height: 4 }}
              width={TILE_PX}
              className={styles.tile}
              onOpen={opener => void startChat(character, 'list_more', { opener })}
            >
              <bdi className={styles.name}>{character.name}</bdi>
            </CharacterPortrait>
          </li>
        ))}
      </ul>
    </section>
  )
}
