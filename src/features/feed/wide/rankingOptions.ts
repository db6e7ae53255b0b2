/*
 * Holds the choices of the ranking page as data: the tabs, the periods with their tooltips, and
 * the number of rows for each period.
 */
import type { TextKey } from '#/foundation/i18n/i18n'
import type { RankingPageProps } from '../screens'

/**
 * The props are optional; without undefined these types can serve as keys, so each period must
 * have a tooltip for both kinds.
 */
export type RankingKind = NonNullable<RankingPageProps['kind']>
export type RankingPeriod = NonNullable<RankingPageProps['dateType']>

export const RANK_CATEGORIES: { key: RankingKind; text: TextKey }[] = [
  { key: 'apps', text: 'Leaderboard_Apps_Tab' },
  { key: 'builders', text: 'Leaderboard_Builders_Tab' },
]

/** The days that count, each with what it means for apps and for their creators. */
export const RANK_PERIODS: { key: RankingPeriod; text: TextKey; tips: Record<RankingKind, TextKey> }[] = [
  {
    key: 'day',
    text: 'Leaderboard_New_Filter',
    tips: { apps: 'Leaderboard_NewApp_Tooltip', builders: 'Leaderboard_NewBuilder_Tooltip' },
  },
  {
    key: 'week',
    text: 'Leaderboard_7Days_Filter',
    tips: { apps: 'Leaderboard_7DaysApp_Tooltip', builders: 'Leaderboard_7DaysBuilder_Tooltip' },
  },
  {
    key: 'all',
    text: 'Leaderboard_AllTheTime_Filter',
    tips: { apps: 'Leaderboard_AllTimeApp_Tooltip', builders: 'Leaderboard_AllTimeBuilder_Tooltip' },
  },
]

/**
 * 'all' gets 30 rows; 'day', 'week' and a missing period get 10.
 */
const LONG_PAGE = 30
const PAGE = 10

/** How many places the ranking page shows. */
export const rankPageSize = (dateType?: string): number => (dateType === 'all' ? LONG_PAGE : PAGE)
