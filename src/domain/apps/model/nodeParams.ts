import type { GenerateParams, NodeParams } from '#/foundation/api/records/runs'
import { listOf, readObject, type StoredParam } from './storedParam'

/** Parameters as a form app has them; those of a form app come back as they are. */
export function nodeParamToForm(text?: string): StoredParam {
  const { nodeParam, ...param } = readObject<StoredParam & Partial<NodeParams>>(text) ?? {}
  if (!Array.isArray(nodeParam)) return param
  const description: GenerateParams['description'] = []
  const cnet: GenerateParams['cnet'] = []
  for (const { id, param: input } of listOf(nodeParam)) {
    const {
      text: value,
      imageUrl,
      path,
    } = readObject<{ text?: string; imageUrl?: string; path?: string }>(input) ?? {}
    if (!id) continue
    if (value !== undefined) description.push({ id, value })
    else if (imageUrl !== undefined) cnet.push({ id, imageUrl, ...(path !== undefined && { path }) })
  }
  return { ...param, description, cnet }
}

/** Parameters as the server takes them for a workflow app: pictures, then texts, and nothing else. */
export function formToNodeParam(param: GenerateParams | NodeParams): NodeParams & { newDag: true } {
  const { appId = '', versionId = '' } = param
  if ('nodeParam' in param) return { ...param, newDag: true }
  const pictures = param.cnet.map(({ id, imageUrl, path }) => ({
    id,
    param: JSON.stringify({ imageUrl, path }),
  }))
  const texts = param.description.map(({ id, value }) => ({ id, param: JSON.stringify({ text: value }) }))
  return { appId, versionId, nodeParam: [...pictures, ...texts], newDag: true }
}
