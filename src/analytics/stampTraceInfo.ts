import type { ApiExchange } from '#/foundation/net/ApiExchange'

type Traced = { aiRecTraceInfo?: string }
type Resource = { resource: Traced }
type Recommendations = {
  list?: Resource[]
  appInfo?: { list?: Resource[] }
  recommends?: Traced[]
  resourceList?: Resource[]
}

const resources = (items: Resource[] = []) => items.map(({ resource }) => resource)

/** Where the recommended apps stand in a reply, by the beginning of its path. */
const RECOMMENDATIONS: [path: string, find: (data: Recommendations) => Traced[]][] = [
  ['/api/community/v1/publications/applications', data => resources(data.list)],
  ['/api/community/v2/search', data => resources(data.appInfo?.list)],
  ['/api/resources/v2/images/generate-similar-style-recommend', data => data.recommends ?? []],
  ['/api/community/v1/publications/like-recommends', data => resources(data.resourceList)],
]

/** Writes the id of the request into the apps that it recommended, unless they bring their own trace. */
export function stampTraceInfo({ url, headers, body }: ApiExchange): void {
  const find = RECOMMENDATIONS.find(([path]) => url.startsWith(path))?.[1]
  if (!find || !body.data) return
  const traceInfo = JSON.stringify({ requestId: headers.get('x-request-id') ?? undefined })
  try {
    for (const app of find(body.data as Recommendations)) app.aiRecTraceInfo ||= traceInfo
  } catch (error) {
    console.error('interceptHomePage error:', error)
  }
}
