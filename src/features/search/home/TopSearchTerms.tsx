/*
 * Lists search terms with their ranks, in the order they arrive, in the frame of HotList. Without
 * terms the child is false, which makes the frame show its message for an empty list. Terms also
 * serve as keys, so each may occur only once.
 */
import { useEffect } from 'react'
import { tracker } from '#/analytics/tracker'
import { i18n } from '#/foundation/i18n/i18n'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { GlowingStar } from './HeadingMarks'
import { HotList } from './HotList'
import styles from './HotList.module.css'
import { HotRankBadge } from './HotRankBadge'

interface TopSearchTermsProps {
  loading?: boolean
  searchHotTerms: readonly string[]
  onHotSearchTermsClick: (term: string) => void
}

/** What people search for most. */
export function TopSearchTerms(props: TopSearchTermsProps) {
  const { loading = true, searchHotTerms, onHotSearchTermsClick } = props

  const hasTerms = searchHotTerms.length > 0

  // Depends only on whether there are terms, so one non-empty list replaced by another is not
  // reported again.
  useEffect(() => {
    if (hasTerms)
      tracker.exposure.query_exposure({ search_method: 'top_search', search_content: [...searchHotTerms] })
  }, [hasTerms])

  return (
    <HotList
      title={
        <>
          <GlowingStar />
          {i18n.get('Search_Topsearches_Text')}
        </>
      }
      isLoading={loading}
      renderWaiting={renderWaiting}
    >
      {hasTerms && (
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
      )}
    </HotList>
  )
}

/**
 * Uses the class and badge of a real row, so the list keeps its shape when the terms replace the
 * bars.
 */
const renderWaiting = (index: number) => (
  <div key={index} className={styles.term}>
    <HotRankBadge index={index} />
    <Skeleton width="45%" />
  </div>
)
