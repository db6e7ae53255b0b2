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
import type { ApplicationId, ShortId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { useScrollEnds } from '#/ui-kit/hooks/useScrollEnds'
import { BrandLogo, BrandSign } from '#/ui-kit/media/BrandLogo'
import { AppNameField } from '../parts/frame/AppNameField'
import { EditorBar } from '../parts/frame/EditorBar'
import { EditorFailure } from '../parts/frame/EditorFailure'
import { SaveMark } from '../parts/frame/SaveMark'
import { AppPreview } from '../parts/preview/AppPreview'
import { EmptyPreview } from '../parts/preview/EmptyPreview'
import { PreviewSkeleton } from '../parts/preview/PreviewSkeleton'
import { PublishButton } from '../parts/publish/PublishButton'
import { BoardSkeleton } from './board/BoardSkeleton'
import { FlowGraphBoard } from './board/FlowGraphBoard'
import { BoardViewProvider, useBoardView } from './boardView'
import { usePreparedCanvas } from './panels/CanvasSide'
import { hasPanel, NodePanel } from './panels/NodePanel'
import styles from './WorkflowBuilder.module.css'

const SIGN_PX = 30
const LOGO_PX = 24

/** Where an app is made of steps: each node's result feeds others, and the last one is that of the app. */
export function WorkflowBuilder({ appId }: { appId?: ApplicationId | ShortId }) {
  const { draft, failure, retry } = useOpenDraft(workflowKind, { appId, address: '/build-flow' })
  return (
    <div className={styles.page}>
      <EditorBar
        start={
          <>
            <ScreenLink to={PopupId.HomePage} params={{}} className={styles.logo}>
              <BrandSign size={SIGN_PX} />
              <BrandLogo height={LOGO_PX} />
            </ScreenLink>
            <i className={styles.rule} />
            {draft ? <AppNameField draft={draft} /> : !failure && <Skeleton width={160} />}
          </>
        }
        end={
          draft && (
            <>
              <SaveMark draft={draft} />
              <PublishButton draft={draft} />
              <i className={styles.rule} />
            </>
          )
        }
      />
      {failure && <EditorFailure reason={failure} onRetry={retry} />}
      {draft && (
        <WorkflowDraftContext value={draft}>
          <BoardViewProvider>
            <OpenWorkflow draft={draft} />
          </BoardViewProvider>
        </WorkflowDraftContext>
      )}
      {!draft && !failure && (
        <div className={styles.columns}>
          <BoardSkeleton />
          <PreviewSkeleton className={`${styles.side} ${styles.preview}`} />
        </div>
      )}
    </div>
  )
}

function OpenWorkflow({ draft }: { draft: WorkflowDraft }) {
  const session = useWorkflowSession(draft, PaymentLocation.generateBuild)
  const chosenId = useBoardView(state => state.nodeId)
  const chosen = useWorkflowDraft(({ content }) => content.nodes.find(({ id }) => id === chosenId))
  const nodeId = chosen && hasPanel(chosen.type) ? chosen.id : undefined
  const isCanvasWhole = useBoardView(state => state.isCanvasWhole)
  usePreparedCanvas(
    useWorkflowDraft(({ content }) => content.nodes.some(({ type }) => type === OutputNodeType.Canvas)),
  )
  const columnsRef = useRef<HTMLDivElement>(null)
  const { fade, hasBefore } = useScrollEnds(columnsRef, nodeId)

  useEffect(() => keepLastRun(draft), [draft])

  // In a narrow window what has just been opened stands beside it, also after another press on its card. A press on what
  // stands there in part brings all of it.
  useEffect(() => {
    const { current: columns } = columnsRef
    if (!columns) return
    function slide() {
      const isReversed = document.documentElement.dir === 'rtl'
      const end = columns ? columns.scrollWidth - columns.clientWidth : 0
      columns?.scrollTo({ left: isReversed ? -end : end, behavior: smoothScroll() })
    }
    const handleClick = ({ target }: MouseEvent) => {
      if (!(target instanceof Element)) return
      const isOnCard = nodeId && target.closest(`[data-id="${CSS.escape(nodeId)}"]`)
      if (isOnCard || columns.lastElementChild?.contains(target)) slide()
    }
    if (nodeId) slide()
    columns.addEventListener('click', handleClick)
    return () => columns.removeEventListener('click', handleClick)
  }, [nodeId])

  return (
    <div
      ref={columnsRef}
      className={`${styles.columns} ${fade}`}
      data-whole={isCanvasWhole}
      data-slid={hasBefore}
    >
      <FlowGraphBoard />
      {nodeId ? (
        <NodePanel key={nodeId} nodeId={nodeId} className={styles.side} />
      ) : (
        <AppPreview draft={draft} session={session} needsInput className={`${styles.side} ${styles.preview}`}>
          <EmptyPreview>{i18n.get('Workflow_Flow_Inputs_Tip')}</EmptyPreview>
        </AppPreview>
      )}
    </div>
  )
}
