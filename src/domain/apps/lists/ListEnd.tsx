import type { ReactNode } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { FailureLine } from '#/ui-kit/feedback/FailureLine'
import { LoadingIndicator } from '#/ui-kit/feedback/LoadingIndicator'
import styles from './ListEnd.module.css'

interface ListEndProps {
  hasMore: boolean
  isLoading: boolean
  isFailed: boolean
  onRetry: () => void
  /** Nobody needs to be told that it has ended. */
  isShort?: boolean
  /** Stands after the last card. */
  exploreMore?: () => ReactNode
}

/**
 * What stands below the cards: more is coming, did not come, or that was all. As long as there is more, the place keeps
 * its height: whoever waits at the end must not be moved when the next page comes.
 */
export function ListEnd({ hasMore, isLoading, isFailed, onRetry, isShort, exploreMore }: ListEndProps) {
  // It may also be loading anew, from its beginning.
  if (isLoading && hasMore)
    return <LoadingIndicator text="" className={classNames(styles.end, styles.next)} />
  // Otherwise the list could not be loaded anew, and it is as whole as before.
  if (isFailed && hasMore) return <FailureLine className={styles.next} onRetry={onRetry} />
  if (hasMore) return <div className={styles.next} />
  if (isShort) return null
  return (
    <>
      {exploreMore?.()}
      <p className={styles.end}>{i18n.get('Comment_NoMore_Text')}</p>
    </>
  )
}
