import { whenState } from '#/foundation/state/whenState'
import { useCreditsStore } from './useCreditsStore'

const LIMIT_MS = 3000

/** What costs credits would end at a paywall if it ran before the first answer about a new user. */
export function whenRightsKnown(): Promise<void> {
  return whenState(useCreditsStore, ({ inited }) => inited, LIMIT_MS)
}
