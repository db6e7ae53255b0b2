import { commercialStore } from '#/analytics/experiments/commercialStore'
import { httpClient } from '#/foundation/net/httpClient'

const REWARD_TYPE = 'reward_upgrade_to_plus_yr'

interface SettingItem {
  type: string
  open: boolean
  properties: { count?: number | string }
}

/** Asks whether moving to the yearly plan is rewarded at present; null when the server doesn't say. */
export async function fetchUpgradeToAnnualSetting(): Promise<SettingItem | null> {
  const { code, data } = await httpClient.get<SettingItem[]>({ url: '/api/common/v1/setting' })
  const item = code === 0 ? data?.find(({ type }) => type === REWARD_TYPE) : undefined
  if (!item) return null
  const creditCount = Number(item.properties?.count) || 0
  commercialStore.setState({ upgradeToAnnualGuide: { inited: true, isOpen: item.open, creditCount } })
  return item
}
