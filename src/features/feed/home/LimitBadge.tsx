import { useCreditsStore } from '#/account/useCreditsStore'
import type { Publication } from '#/foundation/api/records'
import { UseLimitVipBadgeSmall } from '../cards/UseLimitVipBadge'

const CORNER = { position: 'absolute', insetBlockStart: 8, insetInlineStart: 8 } as const

/** Shows on apps that the user's plan does not let them run again. */
export function LimitBadge({ app: { generateTotal, downloadTotal } }: { app: Publication }) {
  const isLocked = useCreditsStore(
    state => state.checkExceedUseLimitation(generateTotal || 0, downloadTotal || 0).isLocked,
  )
  return isLocked && <UseLimitVipBadgeSmall style={CORNER} />
}
