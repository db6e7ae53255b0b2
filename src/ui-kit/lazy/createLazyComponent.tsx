import { type ComponentType, lazy, type ReactNode, Suspense } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { isModuleLoadFailure } from '#/foundation/pageServices/uncaughtErrors'
import { Toast } from '#/foundation/util/Toast'
import { wait } from '#/foundation/util/wait'
import { ErrorBoundary } from '#/ui-kit/feedback/ErrorBoundary'

const TOAST_MS = 4000
const RETRY_MS = 2000

/** React keeps a failed load for good, so it is tried twice before it counts. */
const loadTwice = <Module,>(load: () => Promise<Module>) => load().catch(load)

/**
 * A view whose code comes when it is first drawn. If it doesn't come, the rest of the screen stays. Where nothing
 * stands in for it, it comes as soon as the connection allows.
 */
export function createLazyComponent<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
  fallback: ReactNode = null,
  /** Stands there until the code has come. */
  placeholder: ReactNode = null,
): ComponentType<Props> {
  const showFailure = () => Toast.error(i18n.get('Module_Loading_Failed_Toast'), TOAST_MS)

  async function loadInTheEnd(isFirst = true): Promise<{ default: ComponentType<Props> }> {
    try {
      return await loadTwice(load)
    } catch (error) {
      if (fallback || !isModuleLoadFailure((error as Error).message)) throw error
      if (isFirst) showFailure()
      await wait(RETRY_MS)
      return loadInTheEnd(false)
    }
  }

  const View = lazy(() => loadInTheEnd()) as unknown as ComponentType<Props>
  // biome-ignore lint/correctness/noComponentHookFactories: called once per module, never while drawing.
  return function LazyView(props: Props) {
    return (
      <Suspense fallback={placeholder}>
        <ErrorBoundary fallback={fallback} callback={showFailure}>
          <View {...props} />
        </ErrorBoundary>
      </Suspense>
    )
  }
}
