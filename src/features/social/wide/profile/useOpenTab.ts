import { type ProfileTabPath, parseProfileAddress } from '#/features/social/profile/model/profileAddress'
import { encodeSegment } from '#/foundation/api/path'
import { replaceAddress } from '#/navigation/popupStack'
import { type AppFilter, NEWEST_FIRST } from './appFilter'
import { useProfilePageStore } from './useProfilePageStore'

function writeAddress(userId: string, tab: ProfileTabPath, { state, sortType, keyword }: AppFilter): void {
  const query = new URLSearchParams({
    ...(state && { state }),
    ...(sortType !== NEWEST_FIRST && { sortType }),
    ...(keyword && { keyword }),
  }).toString()
  replaceAddress(`/user/${encodeSegment(userId)}/${tab}${tab === 'app' && query ? `?${query}` : ''}`)
}

/** Moves about in a profile. Each part has an address of its own, and the apps' says how they are filtered. */
export function useOpenTab() {
  const store = useProfilePageStore()
  const write = () => {
    const { userId, tab, filter } = store.getState()
    writeAddress(userId, tab, filter)
  }
  return {
    openTab: (tab: ProfileTabPath) => {
      store.getState().openTab(tab)
      write()
    },
    changeFilter: (part: Partial<AppFilter>) => {
      const { filter, setFilter } = store.getState()
      setFilter({ ...filter, ...part })
      write()
    },
    /** The one that was entered may have named no part, or one that doesn't exist. */
    correctAddress: () => {
      const { userId, tab } = store.getState()
      // What lies over the profile may have brought its own.
      const shown = parseProfileAddress(window.location.pathname)
      if (shown?.userId === userId && shown.tab !== tab) write()
    },
  }
}
