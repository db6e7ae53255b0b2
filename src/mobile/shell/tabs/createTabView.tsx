/*
 * Builds a tab around a screen that is loaded lazily. The same skeleton serves as placeholder for
 * the drawing in small steps and as fallback for the loading code. An error caught around both is
 * logged and replaced by a retry view, which calls the reset function it finds in the context.
 */
import { type ComponentType, use } from 'react'
import { LogCategory, logger } from '#/foundation/log/logger'
import type { ScreenLoader } from '#/mobile/navigation/containers/createScreenLoader'
import { InSmallSteps } from '#/mobile/navigation/containers/InSmallSteps'
import { LazyScreen } from '#/mobile/navigation/containers/LazyScreen'
import { ErrorBoundary } from '#/ui-kit/feedback/ErrorBoundary'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { ResetBoundaryContext } from '#/ui-kit/feedback/ResetBoundaryContext'

const logFailure = (error: Error) => logger.error(LogCategory.GLOBAL, 'A tab has failed', error)

function TabFailure() {
  const tryAgain = use(ResetBoundaryContext)
  return <LoadFailure onRetry={() => tryAgain?.()} />
}

/** A tab whose code comes when it is first opened. If it doesn't come, the tab can be tried again. */
export function createTabView(loader: ScreenLoader, Skeleton?: ComponentType): ComponentType {
  // Each call makes a new component type, so call this outside rendering: React would otherwise
  // remount the tab and lose its state.
  return function TabView() {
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
