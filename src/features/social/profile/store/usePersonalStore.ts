import { createFactoryStore } from '#/foundation/state/createFactoryStore'
import { createPersonalStore } from './createPersonalStore'
import { followProfileEvents } from './followProfileEvents'

/** One person's profile. Each open profile has a store of its own. */
export const { StoreProvider: PersonalProvider, useFactoryStore: usePersonalStore } = createFactoryStore(
  createPersonalStore,
  { name: 'usePersonalStore', effect: followProfileEvents },
)
