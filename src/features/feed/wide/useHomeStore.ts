import { createStore } from 'zustand'
import { createFactoryStore } from '#/foundation/state/createFactoryStore'
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'
import type { HomeTab } from '../screens'

interface HomeState {
  tab: HomeTab
  /** The tabs that are there already, shown or not. */
  opened: HomeTab[]
  openTab: (tab: HomeTab) => void
}

/** Events name it. */
const noteTab = (tab: HomeTab) => encryptedSessionStorage.setItem(SESSION_KEYS.CURRENT_TAB, tab)

/** What the home page shows now; its address follows. */
export const { StoreProvider: HomeProvider, useFactoryStore: useHomeStore } = createFactoryStore(
  ({ tab }: Pick<HomeState, 'tab'>) =>
    createStore<HomeState>()(set => {
      noteTab(tab)
      return {
        tab,
        opened: [tab],
        openTab: tab => {
          noteTab(tab)
          set(({ opened }) => ({ tab, opened: opened.includes(tab) ? opened : [...opened, tab] }))
        },
      }
    }),
  { name: 'useHomeStore', keep: ({ tab, opened }) => ({ tab, opened }) },
)
