import { useEffect, useEffectEvent, useState } from 'react'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import type { Reply } from './reply'

export interface LoadedReply<Data> {
  /** Nothing until the server has answered. */
  data?: Data
  isFailed?: boolean
  /** Why the server gives nothing, such as for what it doesn't have any more: to ask again is no use. */
  refusal?: string
  /** Asks again; what was there goes at once. */
  reload: () => void
}

/**
 * What the server answers to a screen that has just opened. `what` names it in the log. Whenever `cause` changes, it is
 * asked again, and the old answer stays until the new one is there.
 */
export function useReply<Data>(what: string, request: () => Reply<Data>, cause?: unknown): LoadedReply<Data> {
  const [state, setState] = useState<Omit<LoadedReply<Data>, 'reload'>>({})
  const [attempt, setAttempt] = useState(0)
  const ask = useEffectEvent(request)

  useEffect(() => {
    let isCurrent = true
    const fail = (reason: unknown, refusal?: string) => {
      logger.error(LogCategory.UTIL, `Not loaded: ${what}`, reason)
      if (isCurrent) setState({ isFailed: true, refusal })
    }
    ask().then(reply => {
      if (reply.code !== 0) fail(reply, errorText(reply))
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
