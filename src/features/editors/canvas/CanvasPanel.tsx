/*
 * Binds the canvas editor to one node of the workflow draft. Content, links and undo steps are
 * read from the draft, and each edit goes back as a change of the whole graph that touches this
 * node. Steps are filed under the node's id, so undoing here takes back work on this canvas and
 * not on others.
 */
import { useWorkflowDraft, type WorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { buildRelationMaps, listSources, type PortEntry } from '#/domain/workflows/model/buildRelationMaps'
import { changeNode } from '#/domain/workflows/model/changeGraph'
import { hasRoom } from '#/domain/workflows/model/connect'
import type { FlowGraph } from '#/domain/workflows/model/FlowNode'
import { linkElement } from '#/domain/workflows/model/linkElement'
import { OutputNodeType, PortType } from '#/domain/workflows/model/nodeTypes'
import type { ChangeCanvas } from './CanvasContent'
import { CanvasEditor } from './CanvasEditor'

interface CanvasPanelProps {
  nodeId: string
  /** What a line on the board was led to last. */
  joinedId?: string
  /** It has the whole window, without the board beside it. */
  isWhole: boolean
  onWholeChange: (isWhole: boolean) => void
  onClose: () => void
}

/** The canvas of one node of the workflow that is being edited. */
export function CanvasPanel({ nodeId, joinedId, isWhole, onWholeChange, onClose }: CanvasPanelProps) {
  const draft = useWorkflowDraft()
  const graph = useWorkflowDraft(({ content }) => content)
  const appId = useWorkflowDraft(({ app }) => app.id)
  // Undefined until this node has steps. The editor gets `undo` and `redo` only while there is
  // something to take back or repeat.
  const steps = useWorkflowDraft(state => state.steps[nodeId])
  const node = graph.nodes.find(({ id }) => id === nodeId)
  // Comes after the hooks, whose order must not vary between renders. A node that was deleted, or
  // is no canvas, shows nothing.
  if (node?.type !== OutputNodeType.Canvas) return null

  const change: ChangeCanvas = (update, as) => {
    const changeGraph = (present: FlowGraph) => changeNode<'2040'>(present, nodeId, update)
    // Passed without the node's id, so it does not count among the steps of this canvas.
    if (as === 'lasting') draft.change(changeGraph, 'step')
    else draft.change(changeGraph, as, nodeId)
  }

  function link(source: PortEntry, elementId?: string): string | undefined {
    // Kept from before the change, to tell the new line from the old ones below.
    const { edges } = draft.getState().content
    const line = { source: source.nodeId, sourceHandle: source.id }
    // If the line can't be drawn, the graph stays as it is, and `link` then finds no new edge and
    // answers undefined.
    const update = (present: FlowGraph) => linkElement(present, nodeId, line, elementId) ?? present
    draft.change(update, 'step', nodeId)
    const { content } = draft.getState()
    // Edges are compared by identity: the one that leads here and was not there before is the new
    // line, and its target handle names the element.
    return content.edges.find(edge => edge.target === nodeId && !edges.includes(edge))?.targetHandle
  }

  return (
    <CanvasEditor
      canvasId={nodeId}
      appId={appId}
      content={node.data}
      change={change}
      undo={steps?.past.length ? () => draft.undo(nodeId) : undefined}
      redo={steps?.future.length ? () => draft.redo(nodeId) : undefined}
      sources={[PortType.Image, PortType.Text].flatMap(type => listSources(graph, nodeId, type))}
      links={buildRelationMaps(graph).inoutMap}
      link={link}
      hasRoom={type => hasRoom(node, type)}
      hold={(id, address) => holdPicture(draft, id, address)}
      joinedId={joinedId}
      isWhole={isWhole}
      onWholeChange={onWholeChange}
      onClose={onClose}
    />
  )
}

function holdPicture({ getState, setState }: WorkflowDraft, id: string, address?: string): void {
  // The id is always taken out first: with an address it is put back anew, without one the hold
  // ends. Other pictures keep theirs.
  const { [id]: _, ...others } = getState().coming
  setState({ coming: address ? { ...others, [id]: address } : others })
}
