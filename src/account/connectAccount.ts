import { serviceHooks } from '#/foundation/api/serviceHooks'
import { networkHooks } from '#/foundation/net/networkHooks'
import { getDefaultGreenLabel } from './greenContentRules'
import { hasCredits } from './hasCredits'
import { useCreditsStore } from './useCreditsStore'

// What requests and services ask of the account. Until this module has loaded, no run is let through.

networkHooks.inject({
  hasCredits: () => hasCredits(),
  getIsVip: useCreditsStore.getState,
})

serviceHooks.inject({
  isVip: () => useCreditsStore.getState().isVIP,
  getDefaultLabelId: getDefaultGreenLabel,
})
