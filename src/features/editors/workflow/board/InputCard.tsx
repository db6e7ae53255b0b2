import type { NodeProps } from '@xyflow/react'
import { EditableTitle } from '#/features/editors/parts/EditableTitle'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import type { BoardNode } from './boardGraph'
import styles from './InputCard.module.css'
import { OutputPorts } from './NodePorts'
import { PortChip } from './PortChip'
import { useBoardActions } from './useBoardActions'
import { useNodeCard } from './useNodeCard'

/** What people fill in before the app runs. Its row is shared: the card stands in the middle of its place. */
export function InputCard({ data: { node }, dragging }: NodeProps<BoardNode>) {
  const { id, data } = node
  const [output] = data.output
  const { remove } = useBoardActions()
  const { isOpen, isRunning, open, rename } = useNodeCard(id)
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
        <EditableTitle title={data.title} className={styles.title} onEdit={open} onChange={rename} />
        {isOpen && !isRunning && (
          <button
            type="button"
            className={classNames(styles.delete, 'nodrag')}
            aria-label={`${i18n.get('Common_Delete_Action')}: ${data.title}`}
            // Taking the focus from the name would make the card narrower, and this button would not be there for the click.
            onMouseDown={event => event.preventDefault()}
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
