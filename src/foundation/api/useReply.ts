import { useEffect, useEffectEvent, useState } from 'react'
import { LogCategory, logger } from '#/foundation/log/logger'
import type { Reply } from './reply'

export interface LoadedReply<Data> {
  /** Nothing until the server has answered. */
  data?: Data
  isFailed?: boolean
  /** Asks again; what was there goes at once. */
  reload: () => void
}

/**
 * What the server answers to a screen that has just opened. `what` names it in the log. Whenever `cause` changes, it is
 * asked again, and the old answer stays until the new one is there.
 */
export function useReply<Data>(what: string, request: () => Reply<Data>, cause?: unknown): LoadedReply<Data> {
  const [state, setState] = useState<{ data?: Data; isFailed?: boolean }>({})
  const [attempt, setAttempt] = useState(0)
  const ask = useEffectEvent(request)

  useEffect(() => {
    let isCurrent = true
    const fail = (reason: unknown) => {
      logger.error(LogCategory.UTIL, `Not loaded: ${what}`, reason)
      if (isCurrent) setState({ isFailed: true })
    }
    ask().then(reply => {
      if (reply.code !== 0) fail(reply)
      else if (isCurrent) setState({ data: reply.data })
    }, fail)
    return () => {
      isCurrent = false
    }
  }, [attempt, what, cause])

  function reload() {
    setState({})
    setAttempt(attempt + 1)
  }

  return { ...state, reload }
}
