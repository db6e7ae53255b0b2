/*
 * Shows suggested terms as chips, with grey bars in their place while they load, and nothing at
 * all if loading ends without terms. The terms come in already picked; count tells how many there
 * are altogether and so whether a button for changing them is of use.
 */
import { useEffect } from 'react'
import { tracker } from '#/analytics/tracker'
import { i18n } from '#/foundation/i18n/i18n'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { HeadButton } from './HeadButton'
import styles from './SearchHome.module.css'
import { TermChip } from './TermChip'

/**
 * Percentages of the width. Taken in order, 30 + 30 + 30, then 20 + 40 + 40, then 40 + 40 stay
 * within 100, and the 8px taken off each bar leave room for gaps.
 */
const SKELETON_WIDTHS = [30, 30, 30, 20, 40, 40, 40, 40]
/** So many terms are shown; beyond that there are others to change to. */
const SHOWN = 8

interface GuessTermsPanelProps {
  loading: boolean
  searchRecommendTerms: readonly string[]
  /** How many terms there are to choose from. */
  count: number
  onHotTermClick: (term: string) => void
  onClickRefresh: () => void
}

/** What the user may want to search for. */
export function GuessTermsPanel(props: GuessTermsPanelProps) {
  const { loading, searchRecommendTerms, count, onHotTermClick, onClickRefresh } = props
  const hasTerms = searchRecommendTerms.length > 0

  // Follows loading and hasTerms, not the terms themselves, so a change of terms that leaves both
  // as they were is not reported again. It stands above the early return because hooks have to run
  // on every render.
  useEffect(() => {
    if (!loading && hasTerms)
      tracker.exposure.query_exposure({
        search_method: 'individuation',
        search_content: [...searchRecommendTerms],
      })
  }, [loading, hasTerms])

  if (!loading && !hasTerms) return null
  return (
    <section className={styles.section} aria-busy={loading}>
      <header className={styles.head}>
        <h2>{i18n.get('Search_Youmightlike_Text')}</h2>
        {loading && <Spinner icon="base-change" size={20} />}
        {!loading && count > SHOWN && (
          <HeadButton
            icon="base-change"
            aria-label={i18n.get('Common_change_button')}
            onClick={onClickRefresh}
          />
        )}
      </header>
      <div className={styles.terms}>
        {loading
          ? SKELETON_WIDTHS.map((width, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: the bars never change places.
              <Skeleton key={index} shape="button" width={`calc(${width}% - 8px)`} height={32} />
            ))
          : searchRecommendTerms.map(term => (
              <TermChip key={term} term={term} onClick={() => onHotTermClick(term)} />
            ))}
      </div>
    </section>
  )
}
