import { useEffect, useState } from 'react'

const DELAYS_MS = [1000, 2000, 4000]

/** A new file may take a moment to be found everywhere: it is tried a few times before somebody has to ask for it. */
export function useRetries() {
  /** Grows with each try. As the `key` of what loads the file, it begins anew. */
  const [tries, setTries] = useState(0)
  const [isFailed, setIsFailed] = useState(false)
  const isGivenUp = isFailed && tries >= DELAYS_MS.length

  useEffect(() => {
    if (!isFailed || isGivenUp) return
    const timer = setTimeout(tryAgain, DELAYS_MS[tries])
    return () => clearTimeout(timer)
  }, [isFailed, isGivenUp, tries])

  function tryAgain() {
    setIsFailed(false)
    setTries(count => count + 1)
  }

  return { tries, isGivenUp, fail: () => setIsFailed(true), tryAgain }
}
