import { createFactoryStore } from '#/foundation/state/createFactoryStore'
import { createSearch } from './createSearch'

/** Each open search page has a search of its own, and takes it along when it closes. */
export const { StoreProvider: SearchProvider, useFactoryStore: useSearchStore } = createFactoryStore(
  createSearch,
  { name: 'useSearchStore', keep: ({ tab }) => ({ tab }) },
)
