import { createStore } from 'zustand'
import type { FlowEdge } from '#/domain/workflows/model/FlowNode'
import type { FlowNodeType } from '#/domain/workflows/model/nodeTypes'
import { createFactoryStore } from '#/foundation/state/createFactoryStore'

/** What a workflow's page shows of its graph, which belongs to nobody else. */
interface BoardView {
  /** The node that was pressed last. Its settings stand beside the board. */
  nodeId?: string
  edgeId?: FlowEdge['id']
  /** The line under the pointer. */
  overEdgeId?: FlowEdge['id']
  /** Came last, and is to be seen. */
  addedId?: string
  /** The input that the last line was led to. */
  joinedId?: string
  /** What is being pulled out of the palette. */
  pulled?: FlowNodeType
  /** The canvas has the whole page. */
  isCanvasWhole: boolean
}

export const { StoreProvider: BoardViewProvider, useFactoryStore: useBoardView } = createFactoryStore(
  () => createStore<BoardView>()(() => ({ isCanvasWhole: false })),
  { name: 'useBoardView' },
)
