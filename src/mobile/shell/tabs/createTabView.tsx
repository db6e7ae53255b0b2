import { type ComponentType, use, useDeferredValue } from 'react'
import { LogCategory, logger } from '#/foundation/log/logger'
import type { ScreenLoader } from '#/mobile/navigation/containers/createScreenLoader'
import { LazyScreen } from '#/mobile/navigation/containers/LazyScreen'
import { ErrorBoundary } from '#/ui-kit/feedback/ErrorBoundary'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { ResetBoundaryContext } from '#/ui-kit/feedback/ResetBoundaryContext'

const logFailure = (error: Error) => logger.error(LogCategory.GLOBAL, 'A tab has failed', error)

function TabFailure() {
  const tryAgain = use(ResetBoundaryContext)
  return <LoadFailure onRetry={() => tryAgain?.()} />
}

/**
 * A tab whose code comes when it is first opened. If it doesn't come, the tab can be tried again. The page is drawn in
 * small steps: the tap is answered at once, by its skeleton.
 */
export function createTabView(loader: ScreenLoader, Skeleton?: ComponentType): ComponentType {
  return function TabView() {
    const isDue = useDeferredValue(true, false)
    const skeleton = Skeleton && <Skeleton />
    return (
      <ErrorBoundary fallback={<TabFailure />} callback={logFailure}>
        {isDue ? <LazyScreen loader={loader} fallback={skeleton} /> : skeleton}
      </ErrorBoundary>
    )
  }
}
