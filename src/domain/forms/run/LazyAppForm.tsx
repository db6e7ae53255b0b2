import { type ReactNode, useDeferredValue } from 'react'
import { showModuleLoadFailure } from '#/foundation/pageServices/uncaughtErrors'
import { ErrorBoundary } from '#/ui-kit/feedback/ErrorBoundary'
import { createScreenLoader } from '#/ui-kit/lazy/createScreenLoader'
import { LazyScreen } from '#/ui-kit/lazy/LazyScreen'
import type { AppFormProps } from './AppForm'
import { useAppFormContext } from './appFormContext'

const appForm = createScreenLoader(() => import('./AppForm').then(module => module.AppForm))

// After the code of an app's page, its form is wanted soon and in the same frame.
void appForm.preload()

const NOTHING: AppFormProps['data'] = []

interface LazyAppFormProps extends Omit<AppFormProps, 'ref'> {
  /** Stands there until its code has come. */
  placeholder?: ReactNode
}

/** The run form; its code travels apart from the pages that show it. */
export function LazyAppForm({ placeholder = null, ...props }: LazyAppFormProps) {
  const ref = useAppFormContext()?.appFormRef
  // Many inputs that arrive at once are drawn in small steps: meanwhile the page can be used.
  const isDue = useDeferredValue(props.data.length > 0)
  const data = isDue ? props.data : NOTHING
  return (
    <ErrorBoundary fallback={null} callback={showModuleLoadFailure}>
      <LazyScreen loader={appForm} screenProps={{ ...props, data, ref }} fallback={placeholder} />
    </ErrorBoundary>
  )
}
