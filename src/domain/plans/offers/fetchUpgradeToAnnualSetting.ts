import { commercialStore } from '#/analytics/experiments/commercialStore'
import type { RewardSetting } from '#/foundation/api/records/plans'
import { userMarketApi } from '#/foundation/api/userMarketApi'

const REWARD_TYPE = 'reward_upgrade_to_plus_yr'

/** Asks whether moving to the yearly plan is rewarded at present; null when the server doesn't say. */
export async function fetchUpgradeToAnnualSetting(): Promise<RewardSetting | null> {
  const { code, data } = await userMarketApi.getRewardSettings()
  const item = code === 0 ? data?.find(({ type }) => type === REWARD_TYPE) : undefined
  if (!item) return null
  const creditCount = Number(item.properties?.count) || 0
  commercialStore.setState({ upgradeToAnnualGuide: { inited: true, isOpen: item.open, creditCount } })
  return item
}
