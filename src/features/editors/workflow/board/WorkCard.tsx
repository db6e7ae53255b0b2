/*
 * Shows a work node as a card, from its inputs through its title and result to its outputs, with
 * tools beside it while it is open. The node comes from the board, while the open state, the last
 * run and the question of a final node are read from stores. Changes go back through the board's
 * actions or the draft's `change`, not through local state. The flag for the final node appears in
 * one of two places, in the header or among the tools, depending on whether the card is open.
 */
import type { NodeProps } from '@xyflow/react'
import { isErrorState } from '#/domain/build/workflow/WorkflowRun'
import { useWorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { canBeFinal, changeNodeMarkFinal, isFinalOpen } from '#/domain/workflows/model/changeGraph'
import type { FlowNode } from '#/domain/workflows/model/FlowNode'
import { EditableTitle } from '#/features/editors/parts/EditableTitle'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import type { BoardNode } from './boardGraph'
import { InputPorts, OutputChips, OutputPorts } from './NodePorts'
import { NodeResult } from './NodeResult'
import { NODE_ICONS } from './nodeKinds'
import { useBoardActions } from './useBoardActions'
import { useNodeCard } from './useNodeCard'
import styles from './WorkCard.module.css'

/** A node that makes something: what goes in, what it is called, what came out. */
export function WorkCard({ data: { node }, dragging }: NodeProps<BoardNode>) {
  const { id, type, data } = node
  const { isOpen, isRunning, open, rename } = useNodeCard(id)
  // The selector boils the run down to a boolean, so progress in other tasks doesn't draw this
  // card again. No run or no task counts as not failed.
  const hasFailed = useWorkflowDraft(({ run }) => {
    const task = run?.tasks.find(({ nodeId }) => nodeId === id)
    return task !== undefined && isErrorState(task.state)
  })
  // Not every kind of node has this field, hence the `in` check before it is read. Only a plain
  // `true` makes the node final; a missing or undefined value does not.
  const isFinal = 'isFinal' in data && data.isFinal === true
  // Beside an open card stands the same flag.
  const isAsked = useWorkflowDraft(
    ({ content }) => !isOpen && !isRunning && isFinalOpen(content) && canBeFinal(content, node),
  )
  return (
    <>
      <article
        data-id={id}
        className={classNames(
          styles.card,
          isFinal && styles.final,
          isOpen && styles.open,
          hasFailed && styles.failed,
          dragging && styles.lifted,
        )}
      >
        <button
          type="button"
          className={styles.press}
          aria-label={data.title}
          aria-pressed={isOpen}
          onClick={open}
        />
        <InputPorts node={node} />
        <header className={styles.header}>
          <SvgIcon icon={NODE_ICONS[type]} size={18} />
          <EditableTitle title={data.title} onEdit={open} onChange={rename} />
          {isAsked && <FinalFlag node={node} isFinal={false} className={classNames(styles.ask, 'nodrag')} />}
        </header>
        <NodeResult node={node} onOpen={open} />
        <OutputChips node={node} />
        <OutputPorts node={node} isFinal={isFinal} />
      </article>
      {isOpen && !dragging && !isRunning && <NodeTools node={node} isFinal={isFinal} />}
    </>
  )
}

/**
 * Stands next to the card's `article`, not inside it. `WorkCard` mounts it only while the card is
 * open, not dragged and no test runs, so the buttons here don't check for a test again. A new
 * place for these tools would need the same conditions.
 */
function NodeTools({ node, isFinal }: { node: FlowNode; isFinal: boolean }) {
  const { remove } = useBoardActions()
  // Unlike the flag in the header, this one doesn't depend on `isFinalOpen`. So it can also stand
  // on a node that is already marked, and take the mark away.
  const mayBeFinal = useWorkflowDraft(({ content }) => canBeFinal(content, node))
  // React Flow starts no drag of the node from an element with the class `nodrag`, so a press on a
  // tool stays a press.
  return (
    <div className={classNames(styles.tools, 'nodrag')}>
      <button
        type="button"
        className={styles.tool}
        aria-label={`${i18n.get('Common_Delete_Action')}: ${node.data.title}`}
        onClick={() => remove(node)}
      >
        <SvgIcon icon="base-delete" size={16} />
      </button>
      {mayBeFinal && <FinalFlag node={node} isFinal={isFinal} className={styles.tool} />}
    </div>
  )
}

interface FinalFlagProps {
  node: FlowNode
  /**
   * The state as it is now, not the one a click leads to.
   */
  isFinal: boolean
  className: string
}

/** Says which node gives the app's result. */
function FinalFlag({ node, isFinal, className }: FinalFlagProps) {
  // Here the hook is called without a selector and gives the store, whose `change` takes a
  // function from graph to graph.
  const { change } = useWorkflowDraft()
  // The text names what a click will do, while `aria-pressed` tells the present state. With
  // `isFinal` false it offers to mark the node, and the click hands `true` to
  // `changeNodeMarkFinal`.
  const mark = i18n.get(isFinal ? 'Workflow_Unmark' : 'Workflow_Flow_Node_MarkFinal')
  return (
    <Tooltip content={mark} position="right">
      <button
        type="button"
        className={className}
        aria-label={mark}
        aria-pressed={isFinal}
        onClick={() => change(graph => changeNodeMarkFinal(graph, node.id, !isFinal), 'step')}
      >
        <SvgIcon icon="node-final" size={16} />
      </button>
    </Tooltip>
  )
}
