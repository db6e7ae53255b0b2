/*
 * Loads task pages one after another while a named result is awaited, and shows a retry, a spinner
 * or an empty notice according to the store's paging state.
 */
import { useEffect } from 'react'
import { useIsLogin } from '#/account/useUserStore'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { i18n } from '#/foundation/i18n/i18n'
import { EmptyState } from '#/ui-kit/feedback/EmptyState'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { Spinner } from '#/ui-kit/feedback/Spinner'

/** Looks for a result that was asked for by name on the pages to come, and says how that goes. */
export function MissingResult({ isNamed }: { isNamed: boolean }) {
  const isLogin = useIsLogin()
  const { isLoading, isFailed, hasMore } = useTaskStore(state => state.paging)
  const getTasks = useTaskStore(state => state.getTasks)
  const isComing = isLogin && hasMore
  // Turns false while a page loads and true again after it, which is what makes the effect ask for
  // the next one. A failure holds it at false, so the effect does not repeat a failing request by
  // itself.
  const isNextDue = isNamed && isComing && !isLoading && !isFailed

  useEffect(() => {
    if (isNextDue) void getTasks()
  }, [isNextDue, getTasks])

  if (isLogin && isFailed) return <LoadFailure onRetry={() => void getTasks()} />
  if (isLoading || isComing) return <Spinner size={32} color="currentColor" />
  const text = i18n.get(isNamed ? 'Tasks_Gone_Title' : 'Task_Empty_Toast')
  return <EmptyState type="Image" detail={text} hasButton={false} />
}
