/*
 * Opens a workflow draft and lays out the page for building it: a bar on top, then the board
 * beside either the settings of the chosen node or the preview of the app. The draft reaches the
 * parts below as a prop and through `WorkflowDraftContext`, while what is chosen on the board
 * lives in the view of `BoardViewProvider`. The bar stands inside that provider, which is how the
 * publish button can close a panel that has taken the place of the preview.
 */
import { useEffect, useRef } from 'react'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { useOpenDraft } from '#/domain/build/useOpenDraft'
import { keepLastRun } from '#/domain/build/workflow/keepLastRun'
import { useWorkflowSession } from '#/domain/build/workflow/useWorkflowSession'
import {
  useWorkflowDraft,
  type WorkflowDraft,
  WorkflowDraftContext,
  workflowKind,
} from '#/domain/build/workflow/workflowDraft'
import { OutputNodeType } from '#/domain/workflows/model/nodeTypes'
import { bandOf, FLOW_LAYOUT } from '#/domain/workflows/model/rows'
import type { ApplicationId, ShortId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { classNames } from '#/ui-kit/classNames'
import { observeSize } from '#/ui-kit/hooks/observeSize'
import { useScrollEnds } from '#/ui-kit/hooks/useScrollEnds'
import { AppNameField } from '../parts/frame/AppNameField'
import { EditorBar } from '../parts/frame/EditorBar'
import { EditorFailure } from '../parts/frame/EditorFailure'
import { SaveMark } from '../parts/frame/SaveMark'
import { AppPreview } from '../parts/preview/AppPreview'
import { EmptyPreview } from '../parts/preview/EmptyPreview'
import { PublishButton } from '../parts/publish/PublishButton'
import { FlowGraphBoard } from './board/FlowGraphBoard'
import { BoardViewProvider, useBoardView } from './boardView'
import { usePreparedCanvas } from './panels/CanvasSide'
import { hasPanel, NodePanel } from './panels/NodePanel'
import styles from './WorkflowBuilder.module.css'
import { WayHome, WorkflowBuilderOutline } from './WorkflowBuilderOutline'

const { SIDE_WIDTH } = FLOW_LAYOUT

/** Where an app is made of steps: each node's result feeds others, and the last one is that of the app. */
export function WorkflowBuilder({ appId }: { appId?: ApplicationId | ShortId }) {
  const { draft, failure, isUpgrading, retry } = useOpenDraft(workflowKind, { appId, address: '/build-flow' })
  // A failure without a draft goes on to the page below, where the bar still offers the way home.
  if (!draft && !failure) return <WorkflowBuilderOutline isUpgrading={isUpgrading} />
  return (
    <BoardViewProvider>
      <div className={styles.page}>
        <EditorBar
          start={
            <>
              <WayHome />
              {draft && <AppNameField draft={draft} />}
            </>
          }
          end={
            draft && (
              <>
                <SaveMark draft={draft} />
                <PublishWorkflow draft={draft} />
                <i className={styles.rule} />
              </>
            )
          }
        />
        {failure && <EditorFailure reason={failure} onRetry={retry} />}
        {draft && (
          <WorkflowDraftContext value={draft}>
            <OpenWorkflow draft={draft} />
          </WorkflowDraftContext>
        )}
      </div>
    </BoardViewProvider>
  )
}

/** The settings of a node give way where the app has to be tried first. */
function PublishWorkflow({ draft }: { draft: WorkflowDraft }) {
  const view = useBoardView()
  // `PublishButton` calls this inside `flushSync`, so the preview is back in the page before
  // `pointAtTry` looks for its button.
  const showPreview = () => view.setState({ nodeId: undefined, isCanvasWhole: false })
  return <PublishButton draft={draft} showPreview={showPreview} />
}

function OpenWorkflow({ draft }: { draft: WorkflowDraft }) {
  const isFork = useWorkflowDraft(({ app }) => Boolean(app.forkFromId))
  const session = useWorkflowSession(
    draft,
    isFork ? PaymentLocation.generateFork : PaymentLocation.generateBuild,
  )
  const chosenId = useBoardView(state => state.nodeId)
  const chosen = useWorkflowDraft(({ content }) => content.nodes.find(({ id }) => id === chosenId))
  // A node that has been removed, or whose type has no panel, leaves this undefined, and the
  // preview shows instead. The id in the view may thus outlive its node.
  const nodeId = chosen && hasPanel(chosen.type) ? chosen.id : undefined
  const isCanvasWhole = useBoardView(state => state.isCanvasWhole)
  usePreparedCanvas(
    useWorkflowDraft(({ content }) => content.nodes.some(({ type }) => type === OutputNodeType.Canvas)),
  )
  const columnsRef = useRef<HTMLDivElement>(null)
  // While a panel is open the fade is left out, and either end counts as slid; beside the preview
  // only `hasBefore` does.
  const { fade, hasBefore, hasAfter } = useScrollEnds(columnsRef, nodeId)

  useEffect(() => keepLastRun(draft), [draft])

  // In a narrow window the panel stands over the board, which slides until the node lies beside it. The preview is there in
  // part: a press on it brings all of it.
  useEffect(() => {
    // Runs again for another panel or when `isCanvasWhole` changes, but not when the chosen node
    // merely moves, so dragging it doesn't slide the columns.
    const { current: columns } = columnsRef
    // Relies on the order of the children below: the board first, then the panel or the preview.
    const [board, panel] = (columns?.children ?? []) as HTMLElement[]
    if (!columns || !panel) return
    const isReversed = document.documentElement.dir === 'rtl'
    if (!chosen || !nodeId) {
      // Browsers count `scrollLeft` downwards from 0 in right-to-left pages, hence the minus. The
      // full width is more than can be scrolled, and the browser stops at the end.
      const end = isReversed ? -columns.scrollWidth : columns.scrollWidth
      const showPreview = () => columns.scrollTo({ left: end, behavior: smoothScroll() })
      panel.addEventListener('click', showPreview)
      return () => panel.removeEventListener('click', showPreview)
    }
    const whole = columns.getBoundingClientRect()
    const [{ left }, covered] = [board.getBoundingClientRect(), panel.getBoundingClientRect()]
    const free = isReversed ? [covered.right, whole.right] : [whole.left, covered.left]
    // The strip of `SIDE_WIDTH` at the board's left holds no nodes, so it doesn't count as free.
    // With a strip of 100, a free part from 0 to 900 has its middle at 500; a node whose middle is
    // at 700 makes the columns scroll by 200.
    const middle = (free[0] + SIDE_WIDTH + free[1]) / 2
    const nodeMiddle = left + chosen.position.x + bandOf(chosen.type).width / 2
    columns.scrollBy({ left: nodeMiddle - middle, behavior: smoothScroll() })
    // The palette keeps clear of it.
    const stop = observeSize(panel, ({ offsetWidth }) =>
      columns.style.setProperty('--panel', `${offsetWidth}px`),
    )
    // Without a panel the property must not linger, or the board would keep room for something
    // that is gone.
    return () => {
      stop()
      columns.style.removeProperty('--panel')
    }
  }, [nodeId, isCanvasWhole])

  return (
    <div
      ref={columnsRef}
      className={classNames(styles.columns, !nodeId && fade)}
      data-whole={isCanvasWhole}
      data-slid={hasBefore || (nodeId !== undefined && hasAfter)}
    >
      <FlowGraphBoard />
      {nodeId ? (
        <NodePanel key={nodeId} nodeId={nodeId} className={classNames(styles.side, styles.panel)} />
      ) : (
        <AppPreview draft={draft} session={session} needsInput className={`${styles.side} ${styles.preview}`}>
          <EmptyPreview>{i18n.get('Workflow_Flow_Inputs_Tip')}</EmptyPreview>
        </AppPreview>
      )}
    </div>
  )
}
