/*
 * Lists, reads, creates and marks canvas templates. Favourites arrive wrapped and are unwrapped
 * here, so both lists give their callers the same kind of page.
 */
import { httpClient } from '#/foundation/net/httpClient'
import { path, withQuery } from './path'
import type { Id } from './records/common'
import type { CanvasTemplate } from './records/workflows'
import type { ListReply, PageReply, Reply } from './reply'

interface TemplateQuery {
  size?: CanvasTemplate['size']
  lastValue?: string
}

/**
 * `getTemplate` and `setTemplateFavorite` write this path out in full, so a change has to be made
 * there too.
 */
const LIST = '/api/resources/v1/canvas-templates'

/** Ready-made layouts for canvases. */
export const canvasTemplateApi = {
  listTemplates: (query: TemplateQuery & { labelId?: Id }): PageReply<CanvasTemplate> =>
    httpClient.get({ url: LIST, data: query }),

  async listFavoriteTemplates(query: TemplateQuery): PageReply<CanvasTemplate> {
    const { data, ...reply }: Awaited<PageReply<{ resource: CanvasTemplate }>> = await httpClient.get({
      url: `${LIST}/favorites`,
      data: query,
    })
    // Entries `{ resource: A }` and `{ resource: B }` become A and B, while the page's other
    // fields stay. A reply without data is passed on as it is, so a refusal keeps its code.
    return { ...reply, data: data && { ...data, list: data.list.map(({ resource }) => resource) } }
  },

  listTemplateLabels: (): ListReply<{ id: Id; name: string }> => httpClient.get({ url: `${LIST}/labels` }),

  getTemplate: (id: Id): Reply<CanvasTemplate> =>
    httpClient.get({ url: path`/api/resources/v1/canvas-templates/${id}` }),

  // The flag goes into the address as a query; the request has no body.
  setTemplateFavorite: (id: Id, addition: boolean): Reply =>
    httpClient.post({
      url: withQuery(path`/api/resources/v1/canvas-templates/${id}/favorite`, { addition }),
    }),

  createTemplate: (template: Pick<CanvasTemplate, 'name' | 'size' | 'content'>): Reply =>
    httpClient.post({ url: LIST, data: template }),
}
