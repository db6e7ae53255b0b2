/*
 * Shows past search terms as chips, folded to the first line until they are opened, and lets the
 * user delete them. While deleting, the tap that would otherwise search removes the term, and
 * removing all of them asks for confirmation first. How many chips fit on the first line is
 * measured in the DOM, not guessed from the text. The history belongs to the parent; only the view
 * states and the measured count are kept here.
 */
import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { i18n } from '#/foundation/i18n/i18n'
import { showDeleteConfirm } from '#/ui-kit/feedback/showDeleteConfirm'
import { observeSize } from '#/ui-kit/hooks/observeSize'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { countOnFirstLine } from './countOnFirstLine'
import { HeadButton } from './HeadButton'
import styles from './SearchHome.module.css'
import { TermChip } from './TermChip'

interface SearchHistoryPanelProps {
  history: readonly string[]
  onHistoryClick: (term: string) => void
  onDeleteHistory: (term: string) => void
  onClearHistory: () => void
}

/** What the user has searched for, on one line until they ask for more. */
export function SearchHistoryPanel(props: SearchHistoryPanelProps) {
  const { history, onHistoryClick, onDeleteHistory, onClearHistory } = props
  const [isDeleting, setIsDeleting] = useState(false)
  const [isExpanded, setIsExpanded] = useState(false)
  const { listRef, onFirstLine } = useFirstLine(history)

  // Reports the terms found on mount only; those added or deleted later are left out.
  useEffect(() => {
    if (history.length > 0)
      tracker.exposure.query_exposure({ search_method: 'history', search_content: [...history] })
  }, [])

  // Has to come after the hooks: React needs the same ones on every render, also when the last
  // term has just been deleted.
  if (history.length === 0) return null

  // Unfolds the list too, so that the terms beyond the first line can be reached. Leaving this
  // mode does not fold it again; the toggle, back by then, does.
  function startDeleting() {
    setIsDeleting(true)
    setIsExpanded(true)
  }

  const askToDeleteAll = () =>
    void showDeleteConfirm({
      title: i18n.get('Search_Delete_Popup_Title'),
      subTitle: i18n.get('Search_Delete_Popup_Desc'),
      okText: i18n.get('Search_Delete_Popup_Confirm'),
      onOk: onClearHistory,
    })

  // With 9 terms and 5 on the first line there is something to unfold; with 9 of 9 there is not.
  // While deleting the list stays open, so no toggle is offered.
  const hasToggle = onFirstLine < history.length && !isDeleting
  return (
    <section className={styles.section}>
      <header className={styles.head}>
        <h2>{i18n.get('Search_History_Text')}</h2>
        {isDeleting ? (
          <div className={styles.deleting}>
            <button type="button" className={styles.deleteAll} onClick={askToDeleteAll}>
              {i18n.get('Search_Delete_All_Action')}
            </button>
            <button type="button" className={styles.done} onClick={() => setIsDeleting(false)}>
              {i18n.get('Search_Delete_Done_Action')}
            </button>
          </div>
        ) : (
          <HeadButton
            icon="base-delete"
            aria-label={i18n.get('Common_Delete_Action')}
            onClick={startDeleting}
          />
        )}
      </header>
      <div ref={listRef} className={styles.terms}>
        {history.map((term, index) => (
          <TermChip
            key={term}
            term={term}
            className={!isExpanded && index >= onFirstLine ? styles.unseen : undefined}
            onClick={() => (isDeleting ? onDeleteHistory(term) : onHistoryClick(term))}
          >
            {isDeleting && <SvgIcon icon="base-close" size={14} className={styles.cross} />}
          </TermChip>
        ))}
        {hasToggle && (
          <button
            type="button"
            className={styles.toggle}
            aria-expanded={isExpanded}
            aria-label={i18n.get('Comment_ViewMore_Text')}
            onClick={() => setIsExpanded(!isExpanded)}
          >
            <SvgIcon icon={isExpanded ? 'base-arrowUp' : 'base-arrowDonw'} size={16} />
          </button>
        )}
      </div>
    </section>
  )
}

/** Chips that are not seen keep their width, so they can always be measured. */
function useFirstLine(history: readonly string[]) {
  const listRef = useRef<HTMLDivElement>(null)
  // Begins with the full count, so nothing is folded before it has been measured.
  const [onFirstLine, setOnFirstLine] = useState(history.length)

  // A layout effect runs before the browser paints, so a long history does not flash up unfolded.
  // With an empty history there is no list element and nothing to measure; the new array that
  // brings the first term runs this again.
  useLayoutEffect(() => {
    const list = listRef.current
    if (!list) return
    // Finds the chips by the data-term mark from TermChip, which keeps the toggle button in the
    // same container out of the count. Without that mark there would be no widths to go by.
    const measure = () => {
      const chips = [...list.querySelectorAll<HTMLElement>('[data-term]')]
      setOnFirstLine(
        countOnFirstLine(
          chips.map(chip => chip.offsetWidth),
          list.clientWidth,
        ),
      )
    }
    measure()
    // Measures anew when the list changes size, as when a phone is turned. The returned value
    // serves as the cleanup.
    return observeSize(list, measure)
  }, [history])

  return { listRef, onFirstLine }
}
