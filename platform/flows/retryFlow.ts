import type { Flow } from './Flow'

/** The same run once more, for what has failed in it. */
export function retryFlow(flow: Flow): Flow {
  const again = structuredClone(flow)
  for (const step of again.steps.filter(({ state }) => state !== 'done'))
    Object.assign(step, { state: 'waiting', failure: undefined, startDate: undefined })
  return again
}
