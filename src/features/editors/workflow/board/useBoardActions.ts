/*
 * Gives the board three edits of its graph: adding a node, removing one and cutting a line. Each
 * goes through the draft's `change` as a 'step' and then brings the view store into line, so that
 * nothing there points at a node or line that is gone.
 */
import { useWorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { addNode, deleteNodes } from '#/domain/workflows/model/changeGraph'
import { disconnect } from '#/domain/workflows/model/connect'
import type { FlowNode, Position } from '#/domain/workflows/model/FlowNode'
import { holdsWork } from '#/domain/workflows/model/holdsWork'
import type { FlowNodeType } from '#/domain/workflows/model/nodeTypes'
import { i18n } from '#/foundation/i18n/i18n'
import { showDeleteConfirm } from '#/ui-kit/feedback/showDeleteConfirm'
import { useBoardView } from '../boardView'
import { placeOfLine } from './boardGraph'

/** What is done to the graph on its board. */
export function useBoardActions() {
  const { change, getState } = useWorkflowDraft()
  const view = useBoardView()

  const remove = (nodeId: string) => {
    change(graph => deleteNodes(graph, [nodeId]), 'step')
    // Compared inside the update, as another node may be open by the time a confirmation is
    // answered. The empty patch leaves that one open.
    view.setState(({ nodeId: shown }) => (shown === nodeId ? { nodeId: undefined } : {}))
  }

  return {
    /** Nothing where there are enough of its kind, or no place. */
    add(type: FlowNodeType, at?: Position): FlowNode | undefined {
      // `addNode` returns a whole graph, so the new node is found as the one whose id was not
      // there before.
      const before = getState().content
      const added = addNode(before, type, at)
      if (!added) return undefined
      change(() => added, 'step')
      const node = added.nodes.find(({ id }) => !before.nodes.some(other => other.id === id))
      view.setState({ nodeId: node?.id, addedId: node?.id, edgeId: undefined })
      return node
    },
    /** The board has no undo: what holds work is asked for. */
    remove(node: FlowNode) {
      // `remove` here is the function above, not this method: a method's name is no variable in
      // its own body.
      if (!holdsWork(node)) return remove(node.id)
      void showDeleteConfirm({
        title: i18n.get('Workflow_Flow_DeleteNode_Title', { name: node.data.title }),
        okText: i18n.get('Common_Delete_Action'),
        onOk: () => remove(node.id),
      })
    },
    cut(edgeId: string) {
      const { content } = getState()
      // Looked up while the graph still has the line, since its target is needed for the place. An
      // unknown id gives no place.
      const line = content.edges.find(({ id }) => id === edgeId)
      change(graph => disconnect(graph, [edgeId]), 'step', line && placeOfLine(content, line.target))
      view.setState({ edgeId: undefined })
    },
  }
}
