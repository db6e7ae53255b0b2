/** More at once would only make all of them late. */
const AT_ONCE = 12

let running = 0
const waiting: (() => void)[] = []

/**
 * Does the latest work first: who scrolls through a wall sees the end of it. What nobody waits for any more by the time
 * its turn comes is left undone, and answers nothing.
 */
export async function inTurn<Result>(
  isWanted: () => boolean,
  work: () => Promise<Result>,
): Promise<Result | undefined> {
  if (running < AT_ONCE) running++
  else await new Promise<void>(resolve => waiting.push(resolve))
  try {
    return isWanted() ? await work() : undefined
  } finally {
    const next = waiting.pop()
    if (next) next()
    else running--
  }
}
