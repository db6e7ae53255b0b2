import { useRegionStore } from '#/account/probeChinaNetwork'
import { useUserStore } from '#/account/useUserStore'
import { billingApi } from '#/foundation/api/billingApi'

/** A plan that doesn't renew ends unannounced, unless the server writes before. */
export function askForReminder({ wasRenewing = false } = {}): void {
  const { email = '', phone = '' } = useUserStore.getState().userState
  const location = useRegionStore.getState().isInChina ? 1 : 2
  billingApi
    .saveSubscriptionRemind({
      email,
      phone,
      open: true,
      location,
      isContinualSubscriptionCancel: wasRenewing,
    })
    .catch(() => {})
}
