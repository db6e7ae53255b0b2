import type { RunAnswer } from './RunAnswer'

interface Sheet {
  setIsStarting: (isStarting: boolean) => void
  close: () => void
}

/** Starts a run from a sheet that closes when it has begun, be it only after a purchase. */
export function startFromSheet(
  run: (again: () => Promise<RunAnswer>) => Promise<RunAnswer>,
  { setIsStarting, close }: Sheet,
): Promise<RunAnswer> {
  async function start(): Promise<RunAnswer> {
    setIsStarting(true)
    const answer = await run(start)
    setIsStarting(false)
    if (answer.task) close()
    return answer
  }
  return start()
}
