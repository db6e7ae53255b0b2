import type { TraceId } from '#/foundation/api/records/common'

/** What comes of a run: its task, or why there is none. */
export type RunAnswer = { task: TraceId; refused?: undefined } | { task?: undefined; refused: RefusedRun }

export interface RefusedRun {
  reason: RefusalReason
  /** The inputs of the form that still want an answer. */
  missing?: string[]
  /** What the server, or the line to it, gave in place of a task. */
  problem?: unknown
  /** The run goes on by itself after the purchase that it leads to; this is its answer then, else it never comes. */
  afterPurchase?: Promise<RunAnswer>
}

export type RefusalReason =
  /** The visitor of a browser is invited to go on in the app first. */
  | 'install'
  // What the user may do.
  | 'login'
  | 'resultCount'
  | 'resolution'
  | 'credits'
  | 'freeRuns'
  | 'openTasks'
  | 'members'
  // What there is to run: the app or the result, the answers, the files.
  | 'subject'
  | 'form'
  | 'upload'
  | 'unsaved'
  /** The same run is on its way. */
  | 'running'
  /** Somebody else has signed in meanwhile. */
  | 'user'
  | 'server'
  /** The server could not be asked, or has not answered. */
  | 'connection'

/** Hands on every answer of a run: the first, and those after purchases. Answers the first. */
export async function followRun(
  run: Promise<RunAnswer>,
  onAnswer: (answer: RunAnswer) => void,
): Promise<RunAnswer> {
  const answer = await run
  onAnswer(answer)
  const next = answer.refused?.afterPurchase
  if (next) void followRun(next, onAnswer)
  return answer
}
