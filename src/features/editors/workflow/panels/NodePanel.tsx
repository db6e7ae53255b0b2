import { useWorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { OutputNodeType } from '#/domain/workflows/model/nodeTypes'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import { useBoardView } from '../boardView'

const CanvasPanel = createLazyComponent(async () => ({
  default: (await import('#/features/editors/canvas/CanvasPanel')).CanvasPanel,
}))

interface NodePanelProps {
  nodeId: string
  className?: string
}

/** What a creator sets in one node. */
export function NodePanel({ nodeId, className }: NodePanelProps) {
  const view = useBoardView()
  const isCanvasWhole = useBoardView(state => state.isCanvasWhole)
  const type = useWorkflowDraft(({ content }) => content.nodes.find(({ id }) => id === nodeId)?.type)
  const close = () => view.setState({ nodeId: undefined, isCanvasWhole: false })
  if (!type) return null
  return (
    <aside className={className}>
      {type === OutputNodeType.Canvas && (
        <CanvasPanel
          nodeId={nodeId}
          isWhole={isCanvasWhole}
          onWholeChange={isWhole => view.setState({ isCanvasWhole: isWhole })}
          onClose={close}
        />
      )}
    </aside>
  )
}
