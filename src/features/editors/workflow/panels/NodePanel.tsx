/*
 * Shows the settings of one workflow node beside the board. NodePanel looks the node up in the
 * draft by its id, picks the settings component that belongs to its type and sets it under a
 * header with an editable title and a close button. A canvas node goes to CanvasSide instead, and
 * a picture input or an id that is not in the draft gives nothing. Title edits go back into the
 * same draft as one step.
 */
import { useWorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { changeNode } from '#/domain/workflows/model/changeGraph'
import { type FlowNodeType, InputNodeType, OutputNodeType } from '#/domain/workflows/model/nodeTypes'
import { EditableTitle } from '#/features/editors/parts/EditableTitle'
import { i18n } from '#/foundation/i18n/i18n'
import { SquareIconButton } from '#/ui-kit/controls/SquareIconButton'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { NODE_ICONS } from '../board/nodeKinds'
import { useBoardView } from '../boardView'
import { CanvasSide } from './CanvasSide'
import { ImageNodePanel } from './ImageNodePanel'
import { LlmNodePanel } from './LlmNodePanel'
import styles from './NodePanel.module.css'
import { StitcherNodePanel } from './StitcherNodePanel'
import { TextInputNodePanel } from './TextInputNodePanel'
import { VideoNodePanel } from './VideoNodePanel'

/** A picture input has nothing to set. */
export const hasPanel = (type: FlowNodeType) => type !== InputNodeType.Image

/**
 * Has no entry for a picture input or for the canvas: NodePanel returns early for both, so the
 * lookup by type below finds a component for what is left.
 */
const PANELS = {
  [InputNodeType.Text]: TextInputNodePanel,
  [OutputNodeType.Image]: ImageNodePanel,
  [OutputNodeType.Text]: LlmNodePanel,
  [OutputNodeType.Video]: VideoNodePanel,
  [OutputNodeType.LongVideo]: StitcherNodePanel,
}

interface NodePanelProps {
  nodeId: string
  className?: string
}

/** What a creator sets in one node. To be made anew for each. */
export function NodePanel({ nodeId, className }: NodePanelProps) {
  const { change } = useWorkflowDraft()
  const view = useBoardView()
  // Undefined as soon as the node has been deleted, also while its panel is open.
  const node = useWorkflowDraft(({ content }) => content.nodes.find(({ id }) => id === nodeId))

  /** One goes on where the panel was opened. */
  function close() {
    // Both go in one update, so the board never sees a closed panel with the canvas still whole.
    view.setState({ nodeId: undefined, isCanvasWhole: false })
    // The close button goes away with the panel, so the focus is handed to the node's own button
    // on the board. A node no longer there is passed over.
    document.querySelector<HTMLElement>(`[data-id="${nodeId}"] > button`)?.focus({ preventScroll: true })
  }

  // Must stay below the hooks, which have to run in the same order at each render.
  if (!node || node.type === InputNodeType.Image) return null
  if (node.type === OutputNodeType.Canvas)
    return <CanvasSide nodeId={nodeId} onClose={close} className={className} />
  const Settings = PANELS[node.type]
  return (
    <aside className={`${styles.panel} ${className ?? ''}`} aria-label={node.data.title}>
      <header className={styles.header}>
        <SvgIcon icon={NODE_ICONS[node.type]} size={24} />
        <EditableTitle
          title={node.data.title}
          className={styles.title}
          onChange={title => change(graph => changeNode(graph, nodeId, () => ({ title })), 'step')}
        />
        <SquareIconButton
          icon="base-close"
          aria-label={i18n.get('Common_Close_Action')}
          borderRadius={10}
          className={styles.close}
          onClick={close}
        />
      </header>
      <div className={styles.settings}>
        <Settings nodeId={nodeId} />
      </div>
    </aside>
  )
}
