/*
 * Holds the four lists of the blog, its categories and the chosen category. Each list pairs a
 * request with a way to read and write its own part of the store, and toPage brings the replies
 * into one shape. Opening the page restarts all the lists, and changing the category restarts the
 * latest articles alone.
 */
import { create } from 'zustand'
import { type BlogPageData, blogApi, type FeatureCard } from '#/foundation/api/blogApi'
import type { ApiResponse, Id } from '#/foundation/api/records/common'
import type { BlogArticle } from '#/foundation/api/records/developers'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'

/** Stands for the articles of every category. */
export const ALL_CATEGORY_ID = '0'

const PAGE_SIZE = 6

interface BlogLists {
  popular: PagedList<BlogArticle>
  latest: PagedList<BlogArticle>
  topics: PagedList<BlogArticle>
  features: PagedList<FeatureCard>
}
export type BlogListName = keyof BlogLists

interface BlogStore extends BlogLists {
  /** Stays chosen until the page is loaded anew. */
  categoryId: Id
  categories: { id: Id; name: string }[]
  changeCategoryId: (id: Id) => void
  loadMore: (name: BlogListName) => void
  /** Asks for everything on the page, with so many features at a time; the returned function forgets the lists again. */
  open: (featuresAtOnce: number) => () => void
}

const emptyLists = (): BlogLists => ({
  popular: emptyList(),
  latest: emptyList(),
  topics: emptyList(),
  features: emptyList(),
})

/** The reply of the content service as our own lists read it. */
function toPage<Data, Item>(
  reply: ApiResponse<Data>,
  read: (data: Data) => { list: Item[]; pageData?: BlogPageData },
) {
  // A failed reply keeps its code and gets an empty list, so read never meets missing data.
  if (reply.code !== 0 || !reply.data) return { ...reply, data: { list: [] } }
  const { list, pageData } = read(reply.data)
  // Without page data the list counts as the whole: its total equals its length, so there is no
  // next page. The popular articles come this way.
  const { pageNum, pageSize, total } = pageData ?? { pageNum: 1, pageSize: list.length, total: list.length }
  // More is left while the total exceeds what the pages so far can hold. With 13 articles and 6 to
  // a page, page 2 gives 13 > 12 and goes on, and page 3 gives 13 > 18 and ends. lastValue stays
  // blank because these requests go by page number.
  return { ...reply, data: { list, page: { hasMore: total > pageSize * pageNum, lastValue: '', pageSize } } }
}

const articleId = ({ aId }: BlogArticle) => aId

export const useBlogStore = create<BlogStore>()((set, get) => {
  // Kept outside the state since nothing draws it; the request for features reads it each time.
  let featuresAtOnce = 0
  const lists = {
    popular: pagedList<BlogArticle>({
      read: () => get().popular,
      write: popular => set({ popular }),
      request: async () => toPage(await blogApi.getPopularBlog(), list => ({ list })),
      getId: articleId,
    }),
    latest: pagedList<BlogArticle>({
      read: () => get().latest,
      write: latest => set({ latest }),
      request: async ({ pageNum }) => {
        const { categoryId } = get()
        const category = categoryId === ALL_CATEGORY_ID ? {} : { categoryId }
        const reply = await blogApi.getBlogListByCategory({ pageNum, pageSize: PAGE_SIZE, ...category })
        return toPage(reply, ({ articleByCategoryList: list, pageData }) => ({ list, pageData }))
      },
      getId: articleId,
    }),
    topics: pagedList<BlogArticle>({
      read: () => get().topics,
      write: topics => set({ topics }),
      request: async ({ pageNum }) =>
        toPage(await blogApi.getTopicList({ pageNum, pageSize: PAGE_SIZE }), data => data),
      getId: articleId,
    }),
    features: pagedList<FeatureCard>({
      read: () => get().features,
      write: features => set({ features }),
      request: async ({ pageNum }) =>
        toPage(await blogApi.getFeaturesList({ pageNum, pageSize: featuresAtOnce }), data => data),
    }),
  }

  // Runs beside the lists and holds none of them up. If it fails, the categories stay as they
  // were.
  async function loadCategories() {
    // Without them the articles of all categories remain.
    const reply = await blogApi.getBlogCategoryList().catch(() => undefined)
    if (reply?.code !== 0 || !reply.data) return
    set({
      categories: reply.data.categoryList.map(({ categoryId, categoryName }) => ({
        id: categoryId,
        name: categoryName,
      })),
    })
  }

  return {
    ...emptyLists(),
    categoryId: ALL_CATEGORY_ID,
    categories: [],
    changeCategoryId(categoryId) {
      // Pressing the chosen category again would otherwise fetch the same articles once more.
      if (categoryId === get().categoryId) return
      // Has to come before the restart, whose request takes the category from the store.
      set({ categoryId })
      void lists.latest.restart()
    },
    loadMore: name => void lists[name].loadMore(),
    open(count) {
      // Set before the lists restart, or the features would be asked for with the old number, at
      // first 0.
      featuresAtOnce = count
      void loadCategories()
      for (const list of Object.values(lists)) void list.restart()
      // Only the lists are reset; the categories and the choice among them outlast the page.
      return () => {
        for (const list of Object.values(lists)) list.reset()
      }
    },
  }
})
