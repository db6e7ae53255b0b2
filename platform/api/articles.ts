/*
 * Lists blog articles and topics from the catalogue in the shapes the blog pages expect. The two
 * article/listBy routes and the tag list share pageOf, which cuts one page and reports the total;
 * topics are dressed up as articles or tags on the way out.
 */
import type { BlogArticle } from '#/foundation/api/records/developers'
import { newestFirst } from '../content/newestFirst'
import type { StoredArticle } from '../keeping/Catalogue'
import type { User } from '../keeping/World'
import type { Platform } from '../Platform'
import type { Api } from '../serving/Api'
import type { Call } from '../serving/Call'
import { timeOf } from '../util/clock'

const FIRST_PAGE = 6
const MAX_PAGE_SIZE = 50

/** What the blog lists. The articles themselves are pages of their own. */
export function answerArticles({ open }: Api, { catalogue }: Platform) {
  const { categories, articles } = catalogue.articles
  const { topics } = catalogue.labels

  const showArticle = (article: StoredArticle): BlogArticle => ({
    aId: article.id,
    urlName: article.urlName,
    urlImage: `/assets/world/articles/${article.id}.jpg`,
    title: article.title,
    category: categories.find(({ id }) => id === article.category)?.name ?? '',
    intro: article.intro,
    updateDate: timeOf(article.updateDate),
  })
  // With pageNum 2 and pageSize 6 the slice runs from 6 up to 12. A page past the end gives an
  // empty list, still with the full total.
  const pageOf = <Row, Shown>(call: Call<User | undefined>, rows: Row[], show: (row: Row) => Shown) => {
    // Kept between 1 and 50, so no request gets the whole list at once or a page of nothing.
    const pageSize = Math.min(MAX_PAGE_SIZE, Math.max(1, call.number('pageSize', FIRST_PAGE)))
    const pageNum = Math.max(1, call.number('pageNum', 1))
    const list = rows.slice((pageNum - 1) * pageSize, pageNum * pageSize).map(show)
    return { list, pageData: { pageNum, pageSize, total: rows.length } }
  }

  open.get('/cmsapi/AM/article/popularList', call => {
    // toSorted makes a copy; sorting in place would reorder the catalogue that the other routes
    // read.
    const popular = articles.toSorted((a, b) => b.reads - a.reads)
    return popular.slice(0, call.number('size', FIRST_PAGE)).map(showArticle)
  })
  open.get('/cmsapi/AM/article/categoryList', () => ({
    categoryList: categories.map(({ id, name }) => ({ categoryId: id, categoryName: name })),
  }))
  open.get('/cmsapi/AM/article/listByCategory', call => {
    // Without a categoryId every article fits. The filter also yields a new array, which is why
    // the sort below may work in place.
    const fitting = articles.filter(
      ({ category }) => !call.has('categoryId') || category === call.text('categoryId'),
    )
    fitting.sort(newestFirst(({ updateDate }) => updateDate))
    const { list, pageData } = pageOf(call, fitting, showArticle)
    return { articleByCategoryList: list, pageData }
  })

  open.get('/cmsapi/LP/article/listByPage', call =>
    pageOf(
      call,
      topics,
      (topic): BlogArticle => ({
        aId: topic.id,
        urlName: urlNameOf(topic.name),
        urlImage: `/assets/world/topics/${topic.id}.jpg`,
        title: topic.name,
        category: 'Topic',
        intro: topic.description,
        updateDate: timeOf(topic.publishDate),
      }),
    ),
  )
  open.get('/cmsapi/ST/tag/listByPage', call =>
    pageOf(call, topics, ({ id, name }) => {
      return { id, name, url: `/topic/${urlNameOf(name)}.html`, outputUrl: `assets/world/topics/${id}.jpg` }
    }),
  )
}

export function urlNameOf(name: string): string {
  // Each run of other characters becomes one hyphen, so 'Moon & Stars' gives 'moon-stars'. Letters
  // outside a to z count as other characters.
  return name.toLowerCase().replace(/[^a-z0-9]+/g, '-')
}
