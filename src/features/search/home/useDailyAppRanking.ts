import { useEffect, useState } from 'react'
import { RankDateRange, RankType } from '#/domain/apps/model/ranking'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { RankedApp } from '#/foundation/api/records/apps'

const SHOWN = 10

/** The next search begins with what the last one has shown. */
let latest: RankedApp[] | undefined

/** Nothing when there was no answer. */
async function fetchRanking(): Promise<RankedApp[] | undefined> {
  const reply = await publicationApi
    .getRankingList({
      rankType: RankType.APPS,
      dateRangeType: RankDateRange.DAY,
      pageSize: SHOWN,
    })
    .catch(() => undefined)
  if (reply?.code === 0) latest = reply.data?.list ?? []
  return latest
}

/** The apps that were run most today. */
export function useDailyAppRanking() {
  const [data, setData] = useState(latest)
  const [loading, setLoading] = useState(true)

  async function load() {
    setLoading(true)
    setData(await fetchRanking())
    setLoading(false)
  }

  useEffect(() => void load(), [])

  return { data, loading: loading && !data, isFailed: !loading && !data, load }
}
