import type { TextKey } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'

export type BoardTab = 'overview' | 'keys' | 'payments' | 'usage'

const TITLES: Record<BoardTab, TextKey> = {
  overview: 'Commercial_PlanB_Dashboard_Description',
  keys: 'API_APIKeys_Label',
  payments: 'Commercial_PlanB_Payment_Records_Description',
  usage: 'Commercial_PlanB_UseInfo_Title',
}

/** The charts and long rows of the usage want more room than a phone has. */
export const BOARD_TABS = Object.entries(TITLES)
  .map(([key, title]) => ({ key: key as BoardTab, title }))
  .filter(({ key }) => key !== 'usage' || !platform.isPhone)
