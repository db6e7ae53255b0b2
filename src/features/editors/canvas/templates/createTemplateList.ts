/*
 * Keeps the state of one gallery visit: the labels, the chosen label and size, and a paged list of
 * templates. The pager reads and writes that list in the store and builds each request from the
 * choice it finds there, so a choice must be set before the pager restarts. Stars change the shown
 * items through `optimistic`, apart from the paging.
 */
import { createStore } from 'zustand'
import { canvasTemplateApi } from '#/foundation/api/canvasTemplateApi'
import { dataOf } from '#/foundation/api/dataOf'
import type { Id } from '#/foundation/api/records/common'
import type { CanvasTemplate } from '#/foundation/api/records/workflows'
import { LogCategory, logger } from '#/foundation/log/logger'
import { optimistic } from '#/foundation/state/optimistic'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'

/** Not the server's labels: whatever one has starred, and everything. */
export const FAVORITES = 'FAVORITE'
export const ALL_TEMPLATES = 'ALL_TEMPLATES'

interface TemplateStore {
  labels: { id: Id; name: string }[]
  labelId: Id
  /** 0 for all. */
  size: CanvasTemplate['size'] | 0
  list: PagedList<CanvasTemplate>
  open: () => void
  loadMore: () => Promise<void>
  choose: (choice: Partial<Pick<TemplateStore, 'labelId' | 'size'>>) => void
  star: (template: CanvasTemplate) => void
}

/** The templates of one visit to the gallery. */
export const createTemplateList = () =>
  createStore<TemplateStore>()((set, get) => {
    const pager = pagedList<CanvasTemplate>({
      read: () => get().list,
      write: list => set({ list }),
      request({ lastValue }) {
        const { labelId, size } = get()
        // Size 0 and a missing cursor both go out as undefined. Size 3 on the first page gives
        // `size: 3` and no `lastValue`.
        const query = { size: size || undefined, lastValue: lastValue || undefined }
        // Favorites have a call of their own, so this id is never sent as a label.
        if (labelId === FAVORITES) return canvasTemplateApi.listFavoriteTemplates(query)
        return canvasTemplateApi.listTemplates({
          ...query,
          labelId: labelId === ALL_TEMPLATES ? undefined : labelId,
        })
      },
    })

    async function loadLabels(): Promise<void> {
      try {
        set({ labels: dataOf(await canvasTemplateApi.listTemplateLabels()).list })
      } catch (error) {
        // All templates can be found without them.
        logger.error(LogCategory.APP_BUILD_FLOW, 'The labels of canvas templates could not be loaded', error)
      }
    }

    return {
      labels: [],
      labelId: ALL_TEMPLATES,
      size: 0,
      list: emptyList(),

      open() {
        void pager.loadMore()
        void loadLabels()
      },
      loadMore: pager.loadMore,

      choose(choice) {
        const { labelId, size } = get()
        const chosen = { labelId, size, ...choice }
        // Without this, pressing the current label again would restart the list for nothing.
        if (chosen.labelId === labelId && chosen.size === size) return
        set(chosen)
        void pager.restart()
      },

      star: ({ id, isFavored }) =>
        void optimistic({
          key: `canvas-template-${id}`,
          from: isFavored,
          to: !isFavored,
          // Works on the list as it is when called, so pages that came after the press are kept.
          // An item that loses its star stays in place, even among the favorites.
          show: isStarred =>
            set(({ list }) => ({
              list: {
                ...list,
                items: list.items.map(item => (item.id === id ? { ...item, isFavored: isStarred } : item)),
              },
            })),
          send: addition => canvasTemplateApi.setTemplateFavorite(id, addition),
        }),
    }
  })
