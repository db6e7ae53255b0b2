import type { Application } from '#/foundation/api/records/apps'
import { parseJson } from '#/foundation/util/parseJson'

type App = Partial<Pick<Application, 'type' | 'form'>>

/** Built with the form builder, or as a graph of nodes. Old records don't say; their form does. */
function kindOf({ type, form }: App): Application['type'] | undefined {
  if (type) return type
  const parsed = form ? parseJson<{ vertexes?: unknown } | unknown[] | null>(form) : undefined
  if (Array.isArray(parsed)) return 'form'
  return parsed && Array.isArray(parsed.vertexes) ? 'node' : undefined
}

export const isFormApp = (app: App) => kindOf(app) === 'form'
export const isNodeApp = (app: App) => kindOf(app) === 'node'

export const hasNodeParam = (param: object) => 'nodeParam' in param
