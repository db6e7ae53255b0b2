import { type CSSProperties, useEffect } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { EmptyState } from '#/ui-kit/feedback/EmptyState'
import { useAppSession } from '../session/useAppSession'
import { COLUMNS, ResultGrid } from './ResultGrid'
import styles from './ResultGrid.module.css'

/** What the user has made with the app of the screen around, latest first. An enhanced picture and its plain one are one. */
export function AppHistoryPanel({ onLeave }: { onLeave: () => void }) {
  const { results, loadMoreResults } = useAppSession()
  useEffect(() => void loadMoreResults(), [loadMoreResults])
  // Few need less room.
  const count = results.items.length
  const columns = results.hasMore ? COLUMNS : Math.min(COLUMNS, count || 1)
  const isEmpty = count === 0 && !results.isLoading && !results.hasMore
  return (
    <div className={styles.panel} style={{ '--columns': columns } as CSSProperties}>
      {isEmpty ? (
        <EmptyState detail={i18n.get('Business_EmptyAlert_Text')} hasButton={false} imageSize={132} />
      ) : (
        <ResultGrid list={results} onMore={() => void loadMoreResults()} onOpen={onLeave} />
      )}
    </div>
  )
}
