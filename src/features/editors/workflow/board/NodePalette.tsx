/*
 * Lists the kinds of node that can be added, inputs above and work below, each as a button to
 * press or drag. A press adds the node through the board's actions at once. A drag only writes the
 * kind to the board's view store as `pulled` and clears it when the drag ends. Each button reads
 * the draft to see whether its kind still fits and whether a test is going on.
 */
import { useUserStore } from '#/account/useUserStore'
import { isTesting } from '#/domain/build/isTesting'
import { useWorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { canAddNodeOfType } from '#/domain/workflows/model/nodeLimits'
import { type FlowNodeType, OutputNodeType } from '#/domain/workflows/model/nodeTypes'
import { OncePerUserTip } from '#/features/editors/parts/OncePerUserTip'
import { i18n } from '#/foundation/i18n/i18n'
import { FLOW_VIDEO_TOOLTIP } from '#/foundation/storage/localKeys'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { useBoardView } from '../boardView'
import styles from './NodePalette.module.css'
import { INPUT_KINDS, kindName, NODE_ICONS, WORK_KINDS } from './nodeKinds'
import { useBoardActions } from './useBoardActions'

/** Joined films are for some creators only. */
export const useKinds = (kinds: FlowNodeType[]): FlowNodeType[] => {
  // Only `LongVideo` depends on this flag. The other kinds pass the filter whatever it says, and
  // the order of `kinds` is kept.
  const mayJoin = useUserStore(state => state.getIsLVNodeCreatable())
  return kinds.filter(kind => kind !== OutputNodeType.LongVideo || mayJoin)
}

/** What a workflow is made of, to be pressed or pulled onto the board. `band`: how high the part for inputs is. */
export function NodePalette({ band }: { band: number }) {
  const inputs = useKinds(INPUT_KINDS)
  const work = useKinds(WORK_KINDS)
  return (
    <nav className={styles.palette} aria-label={i18n.get('Workflow_Flow_Add_Action')}>
      <div className={styles.group} style={{ minHeight: band }}>
        <small className={styles.label}>{i18n.get('Workflow_Viewport_Input')}</small>
        {inputs.map(type => (
          <Kind key={type} type={type} />
        ))}
      </div>
      <small className={styles.label}>{i18n.get('Workflow_Viewport_Output')}</small>
      {work.map(type =>
        type === OutputNodeType.Video ? (
          <OncePerUserTip
            key={type}
            cacheKey={FLOW_VIDEO_TOOLTIP}
            placement="right"
            title={i18n.get('Generate_Video_Filter_Build')}
            text={i18n.get('Node_Video_Hint')}
          >
            <Kind type={type} />
          </OncePerUserTip>
        ) : (
          <Kind key={type} type={type} />
        ),
      )}
    </nav>
  )
}

function Kind({ type }: { type: FlowNodeType }) {
  // Called without a selector, the hook gives the store itself, which the drag handlers write to.
  const view = useBoardView()
  const { add } = useBoardActions()
  // Asked per kind, so one button can be off while its neighbours still work.
  const isFull = useWorkflowDraft(({ content }) => !canAddNodeOfType(content.nodes, type))
  const isRunning = useWorkflowDraft(isTesting)
  // The button gets `aria-disabled`, not `disabled`, so it can still take the focus and show its
  // tooltip. The browser therefore doesn't hold back clicks, and both `draggable` and `onClick`
  // have to check this value themselves.
  const isOff = isFull || isRunning
  const name = kindName(type)
  // An `aria-label` replaces the button's content for screen readers, so the badge has to be
  // repeated in it: the name, a comma, then the mark.
  const mark = type === OutputNodeType.Video ? i18n.get('App_New_Filter') : ''
  return (
    <Tooltip content={name} position="right">
      <button
        type="button"
        className={styles.kind}
        aria-label={mark ? `${name}, ${mark}` : name}
        aria-disabled={isOff || undefined}
        draggable={!isOff}
        onDragStart={event => {
          // A drop is accepted only where the target's drop effect allows a move.
          event.dataTransfer.effectAllowed = 'move'
          // Some browsers drag nothing without data.
          event.dataTransfer.setData('text/plain', name)
          // The drag's own data carries just the readable name, so the type travels through the
          // store. `onDragEnd` also fires when a drag is given up, so `pulled` doesn't outlive it.
          view.setState({ pulled: type })
        }}
        onDragEnd={() => view.setState({ pulled: undefined })}
        onClick={() => isOff || add(type)}
      >
        <SvgIcon icon={NODE_ICONS[type]} size={24} />
        {mark && <span className={styles.new}>{mark}</span>}
      </button>
    </Tooltip>
  )
}
