/*
 * Shows one character's page when a name is given, and otherwise the wall of characters, where
 * choosing one loads the address with its encoded name.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { loadPage } from '#/navigation/history/historySync'
import { Header } from '#/ui-kit/controls/Header'
import { CharacterList } from '../lists/CharacterList'
import { CharacterPage } from './CharacterPage'
import styles from './CharactersPage.module.css'

/** Everybody one can talk to, for visitors; or the one whom the address names. */
export function CharactersPage({ characterName }: { characterName?: string }) {
  if (characterName) return <CharacterPage characterName={characterName} />
  // Giving onSelect makes the list public: it opens addresses for characters that have one, and
  // reports no exposures.
  return (
    <div className={styles.page}>
      <Header title={i18n.get('Chatbot_Message_More')} onBack={() => void loadPage('/')} />
      <main className={styles.wall}>
        <CharacterList onSelect={urlName => void loadPage(`/characters/${encodeURIComponent(urlName)}`)} />
      </main>
    </div>
  )
}
