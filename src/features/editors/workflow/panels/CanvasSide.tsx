/*
 * Shows a node's canvas editor next to the board and loads its code apart from the board's. One
 * loader serves both the panel and the early preload, so a preload that has finished spares the
 * wait. The view store says whether the canvas has the whole page and which input was joined last;
 * both go down as props. An error while loading or drawing is logged and replaced by an offer to
 * retry.
 */
import { use, useEffect } from 'react'
import { LogCategory, logger } from '#/foundation/log/logger'
import { isReleaseGone } from '#/foundation/pageServices/importPart'
import { loadAnew } from '#/navigation/history/historySync'
import { ErrorBoundary } from '#/ui-kit/feedback/ErrorBoundary'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { ResetBoundaryContext } from '#/ui-kit/feedback/ResetBoundaryContext'
import { whenIdle } from '#/ui-kit/hooks/whenIdle'
import { createScreenLoader } from '#/ui-kit/lazy/createScreenLoader'
import { LazyScreen } from '#/ui-kit/lazy/LazyScreen'
import { useBoardView } from '../boardView'
import styles from './CanvasSide.module.css'

const PATIENCE_MS = 2000

const canvasPanel = createScreenLoader(async () => {
  const { CanvasPanel } = await import('#/features/editors/canvas/CanvasPanel')
  return CanvasPanel
})

const logFailure = (error: Error) =>
  logger.error(LogCategory.APP_BUILD_FLOW, 'A canvas could not be opened', error)

interface CanvasSideProps {
  nodeId: string
  onClose: () => void
  className?: string
}

/** The canvas beside the board, or in its place. Its code is much, so its frame stands there first. */
export function CanvasSide({ nodeId, onClose, className }: CanvasSideProps) {
  const view = useBoardView()
  const isWhole = useBoardView(state => state.isCanvasWhole)
  const joinedId = useBoardView(state => state.joinedId)
  // Written to the shared view store rather than to local state, so that the rest of the page can
  // follow it.
  const onWholeChange = (isCanvasWhole: boolean) => view.setState({ isCanvasWhole })
  return (
    <aside className={`${styles.side} ${className ?? ''}`}>
      <ErrorBoundary fallback={<Failure />} callback={logFailure}>
        <LazyScreen
          loader={canvasPanel}
          screenProps={{ nodeId, joinedId, isWhole, onWholeChange, onClose }}
          fallback={<div className={styles.coming} aria-busy />}
        />
      </ErrorBoundary>
    </aside>
  )
}

function Failure() {
  const reset = use(ResetBoundaryContext)
  // Usually a retry resets the boundary around this, which draws the canvas again. If the release
  // is gone, that is passed over for `loadAnew`.
  return <LoadFailure onRetry={() => (isReleaseGone() ? loadAnew() : reset?.())} />
}

/** Whoever has a canvas on the board will open it. */
export function usePreparedCanvas(hasCanvas: boolean): void {
  // Depends on the flag alone, so edits that leave a canvas on the board do not schedule another
  // preload.
  useEffect(() => {
    if (hasCanvas) whenIdle(() => void canvasPanel.preload(), PATIENCE_MS)
  }, [hasCanvas])
}
