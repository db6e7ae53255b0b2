import { useCreditsStore } from '#/account/useCreditsStore'
import { useRewardStore } from '#/domain/plans/useRewardStore'
import { userMarketApi } from '#/foundation/api/userMarketApi'
import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'

const ALREADY_REWARDED = 840052

/** The visit to the store is rewarded, whatever was done there: on the first return to the page. */
export function claimVisitRewardOnReturn(): void {
  const returns = () => {
    if (document.visibilityState !== 'visible') return
    document.removeEventListener('visibilitychange', returns)
    void claim()
  }
  document.addEventListener('visibilitychange', returns)
}

async function claim(): Promise<void> {
  const businessCode = 'GOOGLE_SCORE_REWARD'
  const reply = await userMarketApi.getSubscriptionReward({ businessCode }).catch(() => undefined)
  if (reply?.code === ALREADY_REWARDED) Toast.error(i18n.get('Business_Five_Rate_Reward_Duplicate'))
  if (reply?.code !== 0) return
  Toast.success(i18n.get('Business_Five_Rate_Success'))
  // How many there were, the server alone knows.
  void useCreditsStore.getState().fetchProperty()
  void useRewardStore.getState().refreshHistory()
}
