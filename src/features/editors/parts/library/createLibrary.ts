import { createStore } from 'zustand'
import { dataOf } from '#/foundation/api/dataOf'
import { LabelType, publicationApi } from '#/foundation/api/publicationApi'
import type { Label } from '#/foundation/api/records/apps'
import type { Id, PageInfo } from '#/foundation/api/records/common'
import type { Reply } from '#/foundation/api/reply'
import { LogCategory, logger } from '#/foundation/log/logger'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'

const QUIET_MS = 400

export const ALL_TAB = ''
/** The tabs that the client adds to the server's labels. */
export const RECENT_TAB = '100'
export const FAVORITES_TAB = '101'

interface LibraryQuery<Filters> {
  keyword: string
  labelId: Id
  filters: Filters
}

interface LibraryState<Item, Filters> extends LibraryQuery<Filters> {
  labels: Label[]
  list: PagedList<Item>
}

interface Options<Item, Filters> {
  labelType?: LabelType
  labelRelationType?: number
  filters: Filters
  request: (query: LibraryQuery<Filters> & { lastValue: string }) => Reply<{
    list: Item[]
    page?: PageInfo
  }>
}

/** Things that creators choose from: found by words, labels and filters. What it shows belongs to the latest question. */
export function createLibrary<Item, Filters = object>(options: Options<Item, Filters>) {
  const { labelType = LabelType.other, labelRelationType, filters, request } = options
  const store = createStore<LibraryState<Item, Filters>>()(() => ({
    ...{ keyword: '', labelId: ALL_TAB, filters },
    ...{ labels: [], list: emptyList() },
  }))
  const { getState, setState } = store
  const pages = pagedList<Item>({
    read: () => getState().list,
    write: list => setState({ list }),
    request: ({ lastValue }) => request({ ...asked, lastValue }),
  })
  /** What the list answers. Somebody may be typing the next question. */
  let asked: LibraryQuery<Filters> = getState()
  let timer: ReturnType<typeof setTimeout> | undefined

  async function loadLabels() {
    try {
      const { list } = dataOf(await publicationApi.getAppsLabels(labelType, { labelRelationType }))
      setState({ labels: list })
    } catch (error) {
      logger.error(LogCategory.APP_BUILD, 'The labels of a library could not be loaded', error)
    }
  }

  function ask() {
    clearTimeout(timer)
    asked = getState()
    void pages.restart()
  }

  let top = 0

  return {
    ...store,
    /** How far the list has been scrolled. It is found as it was left. */
    getTop: () => top,
    keepTop(pixels: number) {
      top = pixels
    },
    /** To be called when it shows. What was found stays for the next time. */
    open() {
      if (!getState().labels.length) void loadLabels()
      if (!getState().list.items.length) void pages.loadMore()
    },
    loadMore: () => void pages.loadMore(),
    /** Asks once the user pauses. */
    search(keyword: string) {
      const isSame = keyword.trim() === getState().keyword.trim()
      setState({ keyword })
      if (isSame) return
      clearTimeout(timer)
      timer = setTimeout(ask, QUIET_MS)
    },
    openTab(labelId: Id) {
      if (labelId === getState().labelId) return
      setState({ labelId })
      ask()
    },
    filter(change: Partial<Filters>) {
      setState({ filters: { ...getState().filters, ...change } })
      ask()
    },
  }
}

export type Library<Item, Filters = object> = ReturnType<typeof createLibrary<Item, Filters>>
