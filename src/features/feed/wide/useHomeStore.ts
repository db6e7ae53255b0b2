import { createStore } from 'zustand'
import { createFactoryStore } from '#/foundation/state/createFactoryStore'
import type { HomeTab } from '../screens'

interface HomeState {
  tab: HomeTab
  /** The tabs that are there already, shown or not. */
  opened: HomeTab[]
  openTab: (tab: HomeTab) => void
}

/** What the home page shows now; its address follows. */
export const { StoreProvider: HomeProvider, useFactoryStore: useHomeStore } = createFactoryStore(
  ({ tab }: Pick<HomeState, 'tab'>) =>
    createStore<HomeState>()(set => ({
      tab,
      opened: [tab],
      openTab: tab =>
        set(({ opened }) => ({ tab, opened: opened.includes(tab) ? opened : [...opened, tab] })),
    })),
  { name: 'useHomeStore', keep: ({ tab, opened }) => ({ tab, opened }) },
)
