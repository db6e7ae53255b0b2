/*
 * Keeps the paged list of galleries and fetches more on demand. pagedList reads and writes the
 * list through the store, while the country that the next request needs stays in the closure. A
 * change of user resets the pages.
 */
import { create } from 'zustand'
import { onUserChange } from '#/account/onUserChange'
import { CollectionItemType } from '#/domain/apps/model/appCards'
import { capabilityApi } from '#/foundation/api/capabilityApi'
import type { Gallery } from '#/foundation/api/records/apps'
import { PopupId } from '#/foundation/popupIds'
import { mapPage } from '#/foundation/state/mapPage'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'
import { isScreenBuilt } from '#/navigation/screens'

const PAGE_SIZE = 5
/** The server sorts the galleries by country: each page tells where the next one goes on. */
const ANY_COUNTRY = '0'

interface GalleryStore {
  galleries: PagedList<Gallery>
  loadMore: () => Promise<void>
}

function isShown({ type, resourceList }: Gallery): boolean {
  // A gallery without items would be a bare title, so it is dropped.
  if (!Array.isArray(resourceList) || resourceList.length === 0) return false
  return type !== CollectionItemType.VIDEO || isScreenBuilt(PopupId.FaceSwapDetailPopup)
}

/** The galleries of the studio, a few at a time. */
export const useGalleryStore = create<GalleryStore>()((set, get) => {
  let country = ANY_COUNTRY
  const pages = pagedList<Gallery>({
    read: () => get().galleries,
    write: galleries => set({ galleries }),
    request: async ({ lastValue }) => {
      // Without a lastValue this is a first page, so a country left over from an earlier run is
      // ignored.
      const countryValue = lastValue ? country : ANY_COUNTRY
      const reply = await capabilityApi.galleryList({
        pageSize: PAGE_SIZE,
        lastValue: lastValue || undefined,
        countryValue,
      })
      // Taken from the unfiltered reply: the last gallery sets the next start even if isShown
      // drops it.
      country = reply.data?.list.at(-1)?.countryList?.[0]?.id ?? ANY_COUNTRY
      return mapPage(reply, list => list.filter(isShown))
    },
  })
  onUserChange(() => pages.reset())
  return { galleries: emptyList(), loadMore: pages.loadMore }
})
