/*
 * Sets up the page for dragging a node on the workflow board, either in the client's own board or,
 * with `?bare`, in plain React Flow. Both draw the same generated graph. `open` waits until the
 * node to grab is there, puts `watch` and `finish` on `window` for the runner, and answers the
 * point where the mouse should press.
 */
import '#/ui-kit/theme/theme.css'
import { type Edge, type Node, type NodeChangeset, ReactFlow } from '@xyflow/react'
import '@xyflow/react/dist/base.css'
import { useState } from 'react'
import { createRoot } from 'react-dom/client'
import { useUserStore } from '#/account/useUserStore'
import { createDraft } from '#/domain/build/createDraft'
import type { OpenedApp } from '#/domain/build/Draft'
import { WorkflowDraftContext, workflowKind } from '#/domain/build/workflow/workflowDraft'
import { addNode } from '#/domain/workflows/model/changeGraph'
import { connect, placeholderPortId } from '#/domain/workflows/model/connect'
import type { FlowGraph } from '#/domain/workflows/model/FlowNode'
import { OutputNodeType } from '#/domain/workflows/model/nodeTypes'
import { FlowGraphBoard } from '#/features/editors/workflow/board/FlowGraphBoard'
import { BoardViewProvider } from '#/features/editors/workflow/boardView'
import { i18n } from '#/foundation/i18n/i18n'
import texts from '../translations/en-US.json'
import { nextFrame, watchFrames } from './watchFrames'

const COUNT = 500

/** Pictures, each made from one of the row above. */
function makeGraph(): FlowGraph {
  let graph: FlowGraph = { nodes: [], edges: [] }
  for (let index = 0; index < COUNT; index++) graph = addNode(graph, OutputNodeType.Image) ?? graph
  // The loop walks the nodes as they were at its start, while `graph` is replaced with each new
  // line. The first four nodes have no source; node 7, for example, takes the output of node 3.
  // Where `connect` gives nothing, the graph stays as it was.
  for (const [index, { id }] of graph.nodes.entries()) {
    const source = graph.nodes[index - 4]
    const line = source && {
      source: source.id,
      sourceHandle: source.data.output[0].id,
      target: id,
      targetHandle: placeholderPortId(id),
    }
    graph = (line && connect(graph, line)) ?? graph
  }
  return graph
}

/**
 * The board takes its content from the draft in the context, not from props, so it needs both
 * providers around it.
 */
function openEditor(host: HTMLElement, graph: FlowGraph) {
  const app = { id: '1', name: '', cost: 1, isFirstPublish: true } as OpenedApp<FlowGraph>['app']
  const draft = createDraft(workflowKind, { app, content: graph, needTest: false })
  createRoot(host).render(
    <WorkflowDraftContext value={draft}>
      <BoardViewProvider>
        <FlowGraphBoard />
      </BoardViewProvider>
    </WorkflowDraftContext>,
  )
}

/** As many nodes in the same places, drawn as the library draws them by itself. */
function BareBoard({ graph }: { graph: FlowGraph }) {
  // The graph only gives the first state. From then on React Flow reports each move as a change,
  // and the drag shows only because those are applied here.
  const [nodes, setNodes] = useState<Node[]>(() =>
    graph.nodes.map(({ id, position, data }) => ({
      id,
      position,
      width: 160,
      height: 248,
      data: { label: data.title },
    })),
  )
  const edges = graph.edges.map(({ id, source, target }): Edge => ({ id, source, target }))
  return (
    <div style={{ width: 854, height: 900 }}>
      <ReactFlow
        nodes={nodes}
        edges={edges}
        onNodesChange={(changes: NodeChangeset<Node>) => setNodes(present => changes.applyTo(present))}
        onlyRenderVisibleElements
      />
    </div>
  )
}

/**
 * The sixth node in the document, undefined until it is drawn; `open` relies on that to wait.
 */
const grabbed = () => document.querySelectorAll<HTMLElement>('.react-flow__node')[5]

async function open() {
  const host = document.querySelector<HTMLElement>('#host')
  if (!host) throw new Error('There is no place for the board')
  i18n.init('en-US', texts)
  useUserStore.setState(({ userState }) => ({ userState: { ...userState, whiteType: [106] } }))
  const graph = makeGraph()
  // The clock starts after the graph is made, so `opened` covers drawing alone.
  const start = performance.now()
  if (location.search === '?bare') createRoot(host).render(<BareBoard graph={graph} />)
  else openEditor(host, graph)
  while (!grabbed()) await nextFrame()
  await nextFrame()
  const opened = performance.now() - start
  const watch = watchFrames()
  // The element is kept, and its place on the screen is compared before and after the drag.
  const node = grabbed()
  const before = node.getBoundingClientRect()
  Object.assign(window, {
    watch: () => void watch.start(),
    async finish() {
      watch.stop()
      const after = node.getBoundingClientRect()
      // A drag that took hold of nothing would give splendid frames, so it has to fail.
      if (Math.hypot(after.x - before.x, after.y - before.y) < 1) throw new Error('Nothing has moved')
      return { frames: watch.frames, opened }
    },
  })
  // In a bare node of 160 by 248 this is the middle across and 48 px above the lower edge.
  return { x: before.x + 80, y: before.y + 200 }
}

declare global {
  interface Window {
    openBench?: () => Promise<{ x: number; y: number }>
  }
}
window.openBench = open
