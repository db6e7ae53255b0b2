import { settings } from '#/foundation/config/settings'
import { httpClient } from '#/foundation/net/httpClient'
import type { Id } from './records/common'
import type { BlogArticle } from './records/developers'
import type { Reply } from './reply'

/** The blog is written in English only. */
const CONTENT = { language: 'en', scene: 2 }

const read = <Data>(path: string, query: object): Reply<Data> =>
  httpClient.get({ url: `${settings.contentUrl}/cmsapi${path}`, data: query })

export interface BlogPageData {
  pageNum: number
  pageSize: number
  total: number
}

interface PageQuery {
  pageNum: number
  pageSize: number
}

/** What stands at the place of the address under which the site shows the same. */
export interface FeatureCard {
  id: Id
  url: string
  outputUrl: string
  name: string
}

/** Articles, and collections by topic, that a service of their own publishes. */
export const blogApi = {
  getPopularBlog: (): Reply<BlogArticle[]> => read('/AM/article/popularList', { ...CONTENT, size: 6 }),

  getBlogCategoryList: (): Reply<{ categoryList: { categoryId: Id; categoryName: string }[] }> =>
    read('/AM/article/categoryList', CONTENT),

  getBlogListByCategory: (
    query: PageQuery & { categoryId?: Id },
  ): Reply<{ articleByCategoryList: BlogArticle[]; pageData: BlogPageData }> =>
    read('/AM/article/listByCategory', { ...query, ...CONTENT }),

  getTopicList: (query: PageQuery): Reply<{ list: BlogArticle[]; pageData: BlogPageData }> =>
    read('/LP/article/listByPage', { ...CONTENT, ...query }),

  getFeaturesList: (query: PageQuery): Reply<{ list: FeatureCard[]; pageData: BlogPageData }> =>
    read('/ST/tag/listByPage', query),
}
