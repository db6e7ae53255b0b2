import { type AppCardData, normalizeAppList } from '#/domain/apps/model/appCards'
import { parseRankDateRange, RankType } from '#/domain/apps/model/ranking'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { RankedApp } from '#/foundation/api/records/apps'
import { mapPage } from '#/foundation/state/mapPage'

/** An app with its place in a ranking. */
export type RankedCard = AppCardData & Pick<RankedApp, 'useTotalForInc'>

/** Rows name the app and its creator in their own way. */
const toPublication = ({ pubName, userId, userName, userImage, ...app }: RankedApp) => ({
  ...app,
  name: pubName,
  user: { ...app.user, userId, userName, userImage },
})

/** The apps that were run most in a period, ready for cards. */
export async function fetchRankedApps(dateType: string | undefined, pageSize: number) {
  const reply = await publicationApi.getRankingList({
    rankType: RankType.APPS,
    dateRangeType: parseRankDateRange(dateType),
    pageSize,
  })
  return mapPage(reply, list => normalizeAppList(list.map(toPublication)) as RankedCard[])
}

export const fetchRankedBuilders = (dateType: string | undefined, pageSize: number) =>
  publicationApi.getRankingList({
    rankType: RankType.BUILDERS,
    dateRangeType: parseRankDateRange(dateType),
    pageSize,
  })
