/*
 * Puts the conversations and the wall of characters behind two tabs. The active index belongs to
 * the page group Message; the tabs, the empty conversation list and the check for newcomers can
 * each change it. The pane that isn't chosen is hidden and not removed, so switching doesn't
 * itself unmount a list.
 */
import { useEffect } from 'react'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { PageGroup, PageKey } from '#/foundation/pageKeys'
import { useActiveIndex, usePageInited, usePageUrlSync } from '#/phone-kit/tabs/pageHooks'
import { usePageTreeStore } from '#/phone-kit/tabs/usePageTreeStore'
import { Tabs } from '#/ui-kit/controls/Tabs'
import { useChatStore } from '../store/useChatStore'
import { CharacterList } from './CharacterList'
import { ChatList } from './ChatList'
import styles from './ChatTab.module.css'

const PATH = '/chat-message'
const TABS: { key: PageKey; title: TextKey }[] = [
  { key: PageKey.Message_New, title: 'Chatbot_Message_New' },
  { key: PageKey.Message_More, title: 'Chatbot_Message_More' },
]
/**
 * The index of Message_More in TABS. It has to change along with the order there.
 */
const CHARACTERS = 1

/** The user's conversations, and whom else one can talk to. */
export function ChatTab() {
  const [activeIndex, setActiveIndex] = useActiveIndex(PageGroup.Message)
  // A list is mounted only once its page is inited, and the requests it makes on mounting wait
  // until then.
  const isListNear = usePageInited(PageKey.Message_New)
  const isWallNear = usePageInited(PageKey.Message_More)
  // Both pages give the same path, so the address doesn't tell which tab is open.
  usePageUrlSync(PageKey.Message_New, () => PATH)
  usePageUrlSync(PageKey.Message_More, () => PATH)
  // The returned undo becomes the cleanup, so the waiting ends with the page.
  useEffect(() => openCharactersForNewcomers(), [])

  return (
    <div className={styles.page}>
      <header className={styles.header}>
        <h1 hidden>{i18n.get('Chatbot_Message_New')}</h1>
        <Tabs
          aria-label={i18n.get('Chatbot_Message_New')}
          items={TABS.map(({ key, title }) => ({ key, label: i18n.get(title) }))}
          activeKey={TABS[activeIndex].key}
          onChange={key => setActiveIndex(TABS.findIndex(tab => tab.key === key))}
        />
      </header>
      <div role="tabpanel" className={styles.pane} hidden={activeIndex === CHARACTERS}>
        {isListNear && (
          <ChatList isOpen={activeIndex !== CHARACTERS} openCharacters={() => setActiveIndex(CHARACTERS)} />
        )}
      </div>
      <div role="tabpanel" className={styles.pane} hidden={activeIndex !== CHARACTERS}>
        {isWallNear && <CharacterList />}
      </div>
    </div>
  )
}

/** Who has no conversation yet begins with the characters. */
function openCharactersForNewcomers(): () => void {
  const check = () => {
    const { list, chats } = useChatStore.getState()
    // While a load runs or more is to come, having no chats doesn't yet prove a newcomer.
    if (list.hasMore || list.isLoading) return
    // Ends the waiting before the tab changes, so this switches at most once per mount: who then
    // goes back to the conversations stays there.
    stop()
    if (Object.keys(chats).length === 0)
      usePageTreeStore.getState().setActiveIndex(PageGroup.Message, CHARACTERS)
  }
  // The subscription comes before the first check, because check may call stop at once. That
  // direct call is needed for a list that has already settled, where no further change may come.
  const stop = useChatStore.subscribe(check)
  check()
  return stop
}
