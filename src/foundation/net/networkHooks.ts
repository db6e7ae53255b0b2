import { createInjectable } from '#/foundation/util/createInjectable'
import type { ApiExchange } from './ApiExchange'

/** Through these, stores and trackers take part in requests without being known to the HTTP client. */
export const networkHooks = createInjectable({
  getIsVip: (): { isVIP: boolean; isPremiumVIP: boolean } => ({ isVIP: false, isPremiumVIP: false }),
  /** Until the credits have loaded, every run is refused. */
  hasCredits: (_kind?: string): boolean => false,
  clearUserInfo(): void {},
  registerTrackManage(): void {},
  /** Sees every successful exchange, and may stamp the body before it is cached and answered. */
  nonBusinessEventTracker(_exchange: ApiExchange): void {},
  generateCallback(): void {},
  trackerOptimize(_payload: Record<string, unknown>): void {},
  blackListHandle(): void {},
  /** The channel through which the user arrived ("meta", "seo", "share", "other", …), sent with every request. */
  deliveryChannel: (): string => 'other',
})
