import { isTesting } from '#/domain/build/isTesting'
import { useWorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { changeNode } from '#/domain/workflows/model/changeGraph'
import { useBoardView } from '../boardView'

/** What the cards of all nodes have in common. */
export function useNodeCard(nodeId: string) {
  const { change } = useWorkflowDraft()
  const view = useBoardView()
  return {
    /** Its settings stand beside the board. */
    isOpen: useBoardView(state => state.nodeId === nodeId),
    isRunning: useWorkflowDraft(isTesting),
    open: () => view.setState({ nodeId, edgeId: undefined }),
    rename: (title: string) => change(graph => changeNode(graph, nodeId, () => ({ title })), 'step'),
  }
}
