import { HotAppsToday } from './HotAppsToday'
import { TopSearchTerms } from './TopSearchTerms'
import { useDailyAppRanking } from './useDailyAppRanking'

interface HotSearchPanelProps {
  loading: boolean
  searchHotTerms: readonly string[]
  onHotSearchTermsClick: (term: string) => void
}

/** What others are busy with today. */
export function HotSearchPanel({ loading, searchHotTerms, onHotSearchTermsClick }: HotSearchPanelProps) {
  const ranking = useDailyAppRanking()
  return (
    <>
      <HotAppsToday
        loading={ranking.loading}
        hotSearchAppList={ranking.data}
        isFailed={ranking.isFailed}
        onRetry={ranking.load}
      />
      <TopSearchTerms
        loading={loading}
        searchHotTerms={searchHotTerms}
        onHotSearchTermsClick={onHotSearchTermsClick}
      />
    </>
  )
}
