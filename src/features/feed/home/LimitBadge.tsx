import { useCreditsStore } from '#/account/useCreditsStore'
import { CARD_CORNER } from '#/domain/apps/cards/cardCorner'
import { UseLimitVipBadgeSmall } from '#/domain/apps/cards/UseLimitVipBadge'
import type { Publication } from '#/foundation/api/records/apps'

/** Shows on apps that the user's plan does not let them run again. */
export function LimitBadge({ app: { generateTotal, downloadTotal } }: { app: Publication }) {
  const isLocked = useCreditsStore(
    state => state.checkExceedUseLimitation(generateTotal || 0, downloadTotal || 0).isLocked,
  )
  return isLocked && <UseLimitVipBadgeSmall style={CARD_CORNER} />
}
