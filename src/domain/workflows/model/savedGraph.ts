import type { FlowVertex, SavedFlowGraph } from '#/foundation/api/records/workflows'
import { LogCategory, logger } from '#/foundation/log/logger'
import type { Position } from './FlowNode'

const DEFAULT_WIDTH = 100

interface Extra {
  position: Position
  width: number
  exampleList?: string[]
  colors: Record<string, string>
}

/**
 * The saved graph of an app: empty for a missing text, nothing for an unreadable one.
 * To show the app, an empty graph will do; to save it, it must not.
 */
export function parseSavedGraph(text?: string): SavedFlowGraph | undefined {
  if (!text) return { vertexes: [], edges: [] }
  try {
    const { vertexes = [], edges = [] }: Partial<SavedFlowGraph> = JSON.parse(text)
    if (Array.isArray(vertexes) && Array.isArray(edges)) return { vertexes, edges }
    throw new Error('The saved graph has no list of nodes')
  } catch (error) {
    logger.error(LogCategory.APP_BUILD_FLOW, 'The saved graph cannot be read', error)
  }
}

/** Layout, colours and examples of a saved node; an unreadable text gives the defaults. */
export function readExtra(text?: FlowVertex['extra']): Extra {
  const defaults: Extra = { position: { x: 0, y: 0 }, width: DEFAULT_WIDTH, colors: {} }
  try {
    return { ...defaults, ...JSON.parse(text || '{}') }
  } catch {
    return defaults
  }
}
