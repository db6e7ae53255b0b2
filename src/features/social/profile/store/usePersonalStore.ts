import type { StoreApi } from 'zustand'
import { accountHooks } from '#/account/accountHooks'
import { createFactoryStore } from '#/foundation/state/createFactoryStore'
import { createPersonalStore } from './createPersonalStore'
import { followProfileEvents } from './followProfileEvents'
import type { PersonalState } from './PersonalState'

const mounted = new Set<StoreApi<PersonalState>>()

/** One person's profile. Each open profile has a store of its own. */
export const { StoreProvider: PersonalProvider, useFactoryStore: usePersonalStore } = createFactoryStore(
  createPersonalStore,
  {
    name: 'usePersonalStore',
    effect: store => {
      mounted.add(store)
      const stopFollowing = followProfileEvents(store)
      return () => {
        mounted.delete(store)
        stopFollowing()
      }
    },
  },
)

accountHooks.inject({
  updateShownProfile: changes => {
    for (const store of mounted) {
      const { initInfo, updateUserInfo } = store.getState()
      if (!initInfo.isVisitor) updateUserInfo(changes)
    }
  },
})
