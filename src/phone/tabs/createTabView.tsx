/*
 * Builds tab components that load their code through a screen loader, show a skeleton meanwhile
 * and offer a retry on failure. Errors below the boundary are logged and replaced by the failure
 * view, whose button calls the reset function found in context.
 */
import { type ComponentType, use } from 'react'
import { LogCategory, logger } from '#/foundation/log/logger'
import { ErrorBoundary } from '#/ui-kit/feedback/ErrorBoundary'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { ResetBoundaryContext } from '#/ui-kit/feedback/ResetBoundaryContext'
import type { ScreenLoader } from '#/ui-kit/lazy/createScreenLoader'
import { InSmallSteps } from '#/ui-kit/lazy/InSmallSteps'
import { LazyScreen } from '#/ui-kit/lazy/LazyScreen'

const logFailure = (error: Error) => logger.error(LogCategory.GLOBAL, 'A tab has failed', error)

function TabFailure() {
  const tryAgain = use(ResetBoundaryContext)
  return <LoadFailure onRetry={() => tryAgain?.()} />
}

/** A tab whose code comes when it is first opened. If it doesn't come, the tab can be tried again. */
export function createTabView(loader: ScreenLoader, Skeleton?: ComponentType): ComponentType {
  // Each call of createTabView makes a new component type. Call it outside rendering, or React
  // would remount the tab and lose its state.
  return function TabView() {
    // Serves both wrappers, so the same shape stands in whichever of them is waiting; without a
    // Skeleton both get undefined.
    const skeleton = Skeleton && <Skeleton />
    return (
      <ErrorBoundary fallback={<TabFailure />} callback={logFailure}>
        <InSmallSteps placeholder={skeleton}>
          <LazyScreen loader={loader} fallback={skeleton} />
        </InSmallSteps>
      </ErrorBoundary>
    )
  }
}
