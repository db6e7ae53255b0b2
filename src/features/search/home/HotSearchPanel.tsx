import { HotAppsToday } from './HotAppsToday'
import { TopSearchTerms } from './TopSearchTerms'
import { useDailyAppRanking } from './useDailyAppRanking'

interface HotSearchPanelProps {
  loading: boolean
  /** There are no terms because there was no answer. The apps say so already. */
  isFailed: boolean
  searchHotTerms: readonly string[]
  onHotSearchTermsClick: (term: string) => void
}

/** What others are busy with today. */
export function HotSearchPanel(props: HotSearchPanelProps) {
  const { loading, isFailed, searchHotTerms, onHotSearchTermsClick } = props
  const ranking = useDailyAppRanking()
  return (
    <>
      <HotAppsToday
        loading={ranking.loading}
        hotSearchAppList={ranking.data}
        isFailed={ranking.isFailed}
        onRetry={ranking.load}
      />
      {!isFailed && (
        <TopSearchTerms
          loading={loading}
          searchHotTerms={searchHotTerms}
          onHotSearchTermsClick={onHotSearchTermsClick}
        />
      )}
    </>
  )
}
