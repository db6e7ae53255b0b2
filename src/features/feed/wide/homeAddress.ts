import { buildFilterQuery } from '#/foundation/util/urlQuery'
import { replaceAddress } from '#/navigation/popupStack'
import type { HomeTab } from '../screens'

const PATHS: Record<HomeTab, string> = { app: '/', collection: '/collection', post: '/post' }
const OWN_PARAMETERS = ['sortType', 'keyword', 'labelId', 'mode', 'scrollTo', 'open']
const USUAL_SORT = 'popular'

interface HomeFilter {
  /** By its name in addresses. */
  sortType?: string
  labelId?: string
  mode?: string
}

/** Writes where on the home page somebody is, without a new entry in the history. What else the address says stays. */
export function writeHomeAddress(tab: HomeTab, { sortType, ...filter }: HomeFilter = {}): void {
  const sort = sortType === USUAL_SORT ? undefined : sortType
  replaceAddress(PATHS[tab] + buildFilterQuery({ sortType: sort, ...filter }, OWN_PARAMETERS))
}
