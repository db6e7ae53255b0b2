/*
 * Fills an empty part of the board with a question and a menu of the node types that may go there.
 * Choosing one adds the node through the board's actions; the graph then has a node of that part,
 * and the board stops rendering the area.
 */
import { useWorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { canAddNodeOfType } from '#/domain/workflows/model/nodeLimits'
import type { FlowNodeType } from '#/domain/workflows/model/nodeTypes'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { DropdownMenu } from '#/ui-kit/controls/DropdownMenu'
import styles from './AddNodeArea.module.css'
import { useKinds } from './NodePalette'
import { INPUT_KINDS, kindName, NODE_ICONS } from './nodeKinds'
import { useBoardActions } from './useBoardActions'

interface AddNodeAreaProps {
  kinds: FlowNodeType[]
  /**
   * Both are in the units of the board, whose zoom stays at 1, so they serve as pixels.
   */
  top: number
  height: number
}

/** Asks for the first node of a part of the board that has none. */
export function AddNodeArea({ kinds, top, height }: AddNodeAreaProps) {
  const { add } = useBoardActions()
  const nodes = useWorkflowDraft(state => state.content.nodes)
  // Compares the list itself, not what is in it: a copy of `INPUT_KINDS` would get the question
  // and the size meant for outputs.
  const isInput = kinds === INPUT_KINDS
  const question = i18n.get(isInput ? 'Workflow_Flow_Inputs_Area' : 'Workflow_Flow_Outputs_Area')
  const offered = useKinds(kinds).filter(type => canAddNodeOfType(nodes, type))
  return (
    <div
      className={styles.area}
      data-large={!isInput}
      data-first={nodes.length === 0}
      style={{ top, height }}
    >
      {question}
      <DropdownMenu
        position="bl"
        aria-label={i18n.get('Workflow_Flow_Add_Action')}
        entries={offered.map(type => ({
          key: type,
          title: kindName(type),
          icon: NODE_ICONS[type],
          // No point is passed, unlike for a node dropped on the board.
          onSelect: () => add(type),
        }))}
      >
        <Button
          type="secondary"
          size="small"
          icon="base-plus"
          aria-label={`${question} ${i18n.get('Workflow_Flow_Add_Action')}`}
        >
          {i18n.get('Workflow_Flow_Add_Action')}
        </Button>
      </DropdownMenu>
    </div>
  )
}
