import { useEffect } from 'react'
import { tracker } from '#/analytics/tracker'
import { i18n } from '#/foundation/i18n/i18n'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { GlowingStar } from './HeadingMarks'
import styles from './HotList.module.css'
import { HotRankBadge } from './HotRankBadge'

const SKELETON_ROWS = 10

interface TopSearchTermsProps {
  loading?: boolean
  searchHotTerms: readonly string[]
  onHotSearchTermsClick: (term: string) => void
}

/** What people search for most. */
export function TopSearchTerms(props: TopSearchTermsProps) {
  const { loading = true, searchHotTerms, onHotSearchTermsClick } = props

  const hasTerms = searchHotTerms.length > 0

  useEffect(() => {
    if (hasTerms)
      tracker.exposure.query_exposure({ search_method: 'top_search', search_content: [...searchHotTerms] })
  }, [hasTerms])

  function renderContent() {
    if (loading)
      return (
        <div aria-busy="true">
          {Array.from({ length: SKELETON_ROWS }, (_, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: the bars never change places.
            <div key={index} className={styles.term}>
              <HotRankBadge index={index} />
              <Skeleton width="45%" />
            </div>
          ))}
        </div>
      )
    if (!hasTerms)
      return (
        <ErrorView
          type={ErrorViewType.SEARCH_EMPTY}
          imageSize="large"
          propTitle={i18n.get('Common_Content_Empty_Error')}
        />
      )
    return (
      <ol>
        {searchHotTerms.map((term, index) => (
          <li key={term}>
            <button type="button" className={styles.term} onClick={() => onHotSearchTermsClick(term)}>
              <HotRankBadge index={index} />
              <bdi>{term}</bdi>
            </button>
          </li>
        ))}
      </ol>
    )
  }

  return (
    <section className={styles.list}>
      <h2 className={styles.title}>
        <GlowingStar />
        {i18n.get('Search_Topsearches_Text')}
      </h2>
      {renderContent()}
    </section>
  )
}
