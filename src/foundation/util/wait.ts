export function wait(ms: number): Promise<void> {
  return new Promise(resolve => setTimeout(resolve, ms))
}

type TimerHandle = ReturnType<typeof setInterval>

/** Repeats `tick` after a first delay. `guard` gets the handle before each tick, to stop the repetition. */
export function startDelayedInterval(
  tick: () => void,
  intervalMs: number,
  delayMs: number,
  guard?: (handle: TimerHandle) => void,
): Promise<TimerHandle> {
  return new Promise(resolve => {
    setTimeout(() => {
      const handle = setInterval(() => {
        guard?.(handle)
        tick()
      }, intervalMs)
      resolve(handle)
    }, delayMs)
  })
}
