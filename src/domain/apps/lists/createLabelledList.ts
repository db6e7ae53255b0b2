import { createStore } from 'zustand'
import { dataOf } from '#/foundation/api/dataOf'
import { LabelType, publicationApi } from '#/foundation/api/publicationApi'
import type { Label } from '#/foundation/api/records/apps'
import type { Id, PageInfo } from '#/foundation/api/records/common'
import type { Reply } from '#/foundation/api/reply'
import { LogCategory, logger } from '#/foundation/log/logger'
import { watchUser } from '#/foundation/state/currentUser'
import { emptyList, type PageCursor, type PagedList, pagedList } from '#/foundation/state/pagedList'
import { withAllLabel } from '../model/labels'

const LIST_PAGE_SIZE = 20

interface Options<Item> {
  /** Which labels the server is to send; `labelRelationType` narrows the type `other` down. */
  labelType?: LabelType
  labelRelationType?: number
  /** `source` is what the page before said of its origin; some lists go on from there. */
  request: (query: {
    labelId: Id
    lastValue: string | undefined
    pageSize: number
    source: string | undefined
  }) => Reply<{ list: Item[]; page?: PageInfo }>
}

export interface LabelledList<Item> {
  /** The label for everything comes first. Empty until they are there. */
  labels: Label[]
  areLabelsFailed: boolean
  activeId: Id
  /** One list for each label that was opened. */
  lists: { [labelId: Id]: PagedList<Item> | undefined }
  loadLabels: () => Promise<void>
  /** Loads the labels and opens one. A label that isn't there leads to everything. */
  begin: (labelId?: Id) => Promise<void>
  /** Opens a label; its first page is asked for once. */
  open: (labelId: Id) => void
  /** The next page of a label, or the failed one again. */
  loadMore: (labelId: Id) => Promise<void>
}

/** Things that the platform offers in tabs of labels. Each tab keeps its place while the user looks at another. */
export function createLabelledList<Item>({
  labelType = LabelType.other,
  labelRelationType,
  request,
}: Options<Item>) {
  return createStore<LabelledList<Item>>()((set, get) => {
    const pagers = new Map<Id, ReturnType<typeof pagedList<Item>>>()
    const sources = new Map<Id, string>()

    async function askFor(labelId: Id, { lastValue }: PageCursor) {
      const source = lastValue ? sources.get(labelId) : undefined
      const query = { labelId, lastValue: lastValue || undefined, pageSize: LIST_PAGE_SIZE, source }
      const reply = await request(query)
      sources.set(labelId, reply.data?.page?.dataSourceCode ?? '')
      return reply
    }

    function pagerOf(labelId: Id) {
      const known = pagers.get(labelId)
      if (known) return known
      const pager = pagedList<Item>({
        read: () => get().lists[labelId] ?? emptyList(),
        write: list => set(({ lists }) => ({ lists: { ...lists, [labelId]: list } })),
        request: cursor => askFor(labelId, cursor),
      })
      pagers.set(labelId, pager)
      return pager
    }

    return {
      labels: [],
      areLabelsFailed: false,
      activeId: '',
      lists: {},

      loadLabels: async () => {
        const isSameUser = watchUser()
        set({ areLabelsFailed: false })
        try {
          const { list } = dataOf(await publicationApi.getAppsLabels(labelType, { labelRelationType }))
          if (isSameUser()) set({ labels: withAllLabel(list) })
        } catch (error) {
          logger.error(
            LogCategory.BUSINESS_ERROR,
            `The labels ${labelRelationType ?? labelType} could not be loaded`,
            error,
          )
          set({ areLabelsFailed: true })
        }
      },

      begin: async (wanted = '') => {
        if (!wanted) get().open('')
        await get().loadLabels()
        if (wanted) get().open(get().labels.some(({ id }) => id === wanted) ? wanted : '')
      },

      open: labelId => {
        set({ activeId: labelId })
        if (!get().lists[labelId]) void pagerOf(labelId).loadMore()
      },

      loadMore: labelId => pagerOf(labelId).loadMore(),
    }
  })
}
