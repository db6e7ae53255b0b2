import type { NodeProps } from '@xyflow/react'
import { useWorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { changeNode } from '#/domain/workflows/model/changeGraph'
import { EditableTitle } from '#/features/editors/parts/EditableTitle'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { useBoardView } from '../boardView'
import type { BoardNode } from './boardGraph'
import styles from './InputCard.module.css'
import { OutputPorts } from './NodePorts'
import { PortChip } from './PortChip'
import { useBoardActions } from './useBoardActions'

/** What people fill in before the app runs. Its row is shared: the card stands in the middle of its place. */
export function InputCard({ data: { node }, dragging }: NodeProps<BoardNode>) {
  const { id, data } = node
  const [output] = data.output
  const { change } = useWorkflowDraft()
  const { remove } = useBoardActions()
  const view = useBoardView()
  const isOpen = useBoardView(({ nodeId }) => nodeId === id)
  const isRunning = useWorkflowDraft(({ test }) => test?.isRunning ?? false)
  const open = () => view.setState({ nodeId: id, edgeId: undefined })
  return (
    <div className={styles.place}>
      <article
        data-id={id}
        className={classNames(styles.card, isOpen && styles.open, dragging && styles.lifted)}
      >
        <button
          type="button"
          className={styles.press}
          aria-label={data.title}
          aria-pressed={isOpen}
          onClick={open}
        />
        <PortChip type={output.type} color={data.colors[output.id]} className={styles.chip} />
        <EditableTitle
          title={data.title}
          className={styles.title}
          onEdit={open}
          onChange={title => change(graph => changeNode(graph, id, () => ({ title })), 'step')}
        />
        {isOpen && !isRunning && (
          <button
            type="button"
            className={classNames(styles.delete, 'nodrag')}
            aria-label={`${i18n.get('Common_Delete_Action')}: ${data.title}`}
            onClick={() => remove(node)}
          >
            <SvgIcon icon="base-delete" size={14} />
          </button>
        )}
      </article>
      <OutputPorts node={node} />
    </div>
  )
}
