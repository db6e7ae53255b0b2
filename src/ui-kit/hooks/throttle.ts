interface Throttled {
  (): void
  /** Drops the pending call. */
  cancel(): void
}

/** Runs the first call of a burst at once and the last one at the end of the period. */
export function throttle(action: () => void, periodMs: number): Throttled {
  let timer: ReturnType<typeof setTimeout> | undefined
  let isCalledAgain = false

  function run() {
    isCalledAgain = false
    timer = setTimeout(() => {
      timer = undefined
      if (isCalledAgain) run()
    }, periodMs)
    action()
  }

  const throttled = () => {
    if (timer === undefined) run()
    else isCalledAgain = true
  }
  throttled.cancel = () => {
    clearTimeout(timer)
    timer = undefined
    isCalledAgain = false
  }
  return throttled
}
