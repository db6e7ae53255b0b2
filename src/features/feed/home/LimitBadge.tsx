import { CARD_CORNER } from '#/domain/apps/cards/cardCorner'
import { UseLimitVipBadgeSmall } from '#/domain/apps/cards/UseLimitVipBadge'
import { useIsAppLocked } from '#/domain/apps/useIsAppLocked'
import type { Publication } from '#/foundation/api/records/apps'

/** Shows on apps that the user's plan does not let them run again. */
export const LimitBadge = ({ app }: { app: Publication }) =>
  useIsAppLocked(app) && <UseLimitVipBadgeSmall style={CARD_CORNER} />
