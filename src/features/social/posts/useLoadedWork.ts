import { useEffect, useEffectEvent, useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { errorText } from '#/foundation/net/errorText'
import { useOnline } from '#/ui-kit/hooks/useOnline'

interface State<Work> {
  id: string
  /** Without it, and without a problem, it is gone. */
  work?: Work
  /** Why it can't be shown, in words. */
  problem?: string
  isLoading: boolean
}

/**
 * The post or picture of a page, which begins with what the opener knows of it. `request` answers nothing for what the
 * server doesn't have any more.
 */
export function useLoadedWork<Work>(
  id: string,
  preloaded: Work | undefined,
  request: () => Promise<Work | undefined>,
) {
  const [latest, setLatest] = useState<State<Work>>({ id, work: preloaded, isLoading: true })
  const [attempt, setAttempt] = useState(0)
  const userId = useUserStore(({ userState }) => userState.userId)
  const ask = useEffectEvent(request)
  const begin = useEffectEvent(() => setLatest({ ...current, problem: undefined, isLoading: true }))
  // Arrows may have led on to another one.
  const current = latest.id === id ? latest : { id, work: preloaded, isLoading: true }
  const reload = () => setAttempt(attempt + 1)
  useOnline(() => current.problem !== undefined && reload())

  useEffect(() => {
    let isCurrent = true
    const finish = (result: Pick<State<Work>, 'work' | 'problem'>) => {
      if (isCurrent) setLatest(earlier => ({ ...earlier, ...result, isLoading: false }))
    }
    begin()
    ask().then(
      work => finish({ work }),
      reason => finish({ problem: errorText(reason) }),
    )
    return () => {
      isCurrent = false
    }
    // Whoever signs in here may have given it a heart before.
  }, [id, attempt, userId])

  return { ...current, reload }
}
