/*
 * Draws one connection of the board: the line itself, a light that runs along it during a test,
 * and a button that cuts it. The draft store tells how the test stands, and the board's view store
 * tells which line is chosen. One path and its middle point are worked out per render, so that
 * line, light and button agree on the same curve.
 */
import { BaseEdge, EdgeLabelRenderer, type EdgeProps, getBezierPath } from '@xyflow/react'
import type { CSSProperties } from 'react'
import { isTesting } from '#/domain/build/isTesting'
import { FlowTaskState, isRunningState } from '#/domain/build/workflow/WorkflowRun'
import { useWorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { colorOf } from '#/domain/forms/model/flowColors'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { useBoardView } from '../boardView'
import type { BoardEdge } from './boardGraph'
import styles from './FlowLine.module.css'
import { drawThroughLane } from './lanes'
import { useBoardActions } from './useBoardActions'

/**
 * React Flow lays an unseen stroke of this width over the path to catch the pointer, so 14 to each
 * side of the line.
 */
const REACH_PX = 28

/** What one node gives to another. Under the pointer it offers to be cut. */
export function FlowLine(props: EdgeProps<BoardEdge>) {
  const { id, source, target, data } = props
  const { cut } = useBoardActions()
  // Chosen by a press or merely under the pointer: either id is enough.
  const isChosen = useBoardView(({ edgeId, overEdgeId }) => edgeId === id || overEdgeId === id)
  const isRunning = useWorkflowDraft(isTesting)
  // True only between two moments: the source is complete and the target still runs. Once the
  // target is done, `isRunningState(to)` fails and the light goes out.
  const isGoing = useWorkflowDraft(({ test, run }) => {
    // Gives undefined before any run and for a node without a task, which fails the checks below.
    const stateOf = (nodeId: string) => run?.tasks.find(task => task.nodeId === nodeId)?.state
    const to = stateOf(target)
    return Boolean(test?.isRunning && to && isRunningState(to) && stateOf(source) === FlowTaskState.COMPLETE)
  })
  const { from = '', to = '' } = data ?? {}
  // Without a lane the left side is undefined, and `??` falls back to the Bezier curve. Both ways
  // must give path, x and y as their first three items.
  const [path, middleX, middleY] = (data?.lane && drawThroughLane(props, data.lane)) ?? getBezierPath(props)

  return (
    <g
      className={classNames(
        styles.line,
        data?.isLeading && styles.leading,
        isGoing && styles.going,
        isChosen && styles.chosen,
      )}
      style={{ '--dark': colorOf(data?.color, 'dark') } as CSSProperties}
    >
      <BaseEdge id={id} path={path} interactionWidth={REACH_PX} />
      {isGoing && (
        <circle r="6" className={styles.light}>
          <animateMotion dur="1.6s" repeatCount="indefinite" path={path} />
        </circle>
      )}
      {!isRunning && (
        <EdgeLabelRenderer>
          <button
            type="button"
            className={classNames(styles.cut, 'nodrag', 'nopan')}
            data-shown={isChosen}
            aria-label={`${i18n.get('Workflow_Flow_Disconnect_Action')}: ${i18n.get('Workflow_Flow_Connection_Label', { from, to })}`}
            style={{ transform: `translate(${middleX}px, ${middleY}px)` }}
            onClick={() => cut(id)}
          >
            <SvgIcon icon="base-close" size={12} />
          </button>
        </EdgeLabelRenderer>
      )}
    </g>
  )
}
