/*
 * Lays out the results of a search: tabs with totals, the sort menu and a pane for each kind. The
 * open tab, the order and the totals live in the search store; a choice made here calls a store
 * action, and the new state comes back through the selectors. The one thing kept here is whether
 * the people's pane has been opened yet.
 */
import { useEffect, useRef, useState } from 'react'
import { RESULT_SORT_OPTIONS } from '#/domain/posts/model/resultSort'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { placeCountLetter } from '#/foundation/i18n/runCountLabel'
import { formatCompactNumber } from '#/ui-kit/controls/formatCompactNumber'
import { Tabs } from '#/ui-kit/controls/Tabs'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { useSearchStore } from '../store/useSearchStore'
import { SearchAppResults } from './SearchAppResults'
import styles from './SearchResults.module.css'
import { SearchSortMenu } from './SearchSortMenu'
import { SearchUserResults } from './SearchUserResults'

const TABS = [
  { key: 'app', title: 'Tab_Creator_Action' },
  { key: 'user', title: 'Tab_Author_Action' },
] as const

const SORT_NAMES: Record<(typeof RESULT_SORT_OPTIONS)[number]['name'], TextKey> = {
  popular: 'App_Popular_Filter',
  mostrun: 'App_MostRun_Filter',
  new: 'App_New_Filter',
}

/** What was found: apps and people, each a list of its own. */
export function SearchResultTabs() {
  // Without a selector this is the store itself, from which handlers take their actions when they
  // run.
  const store = useSearchStore()
  const tab = useSearchStore(state => state.tab)
  const totals = useSearchStore(state => state.totals)
  const sortType = useSearchStore(state => state.sortType)
  // Totals stay unknown if the first request fails, so the failure has to end the waiting as well.
  const isFirstPage = useSearchStore(({ totals, tab, lists }) => !totals && !lists[tab].isFailed)
  const resultsRef = useRef<HTMLElement>(null)
  // The people's pane is mounted when first opened and then stays, merely hidden.
  const [hasOpenedUsers, setHasOpenedUsers] = useState(tab === 'user')

  function openTab(key: 'app' | 'user') {
    if (key === 'user') setHasOpenedUsers(true)
    store.getState().openTab(key)
  }

  // With totals the label has a number, even for 0. Before the first answer a skeleton holds its
  // place, and after a failure the title stands alone.
  function renderLabel(title: string, key: 'app' | 'user') {
    if (totals) return `${title} (${placeCountLetter(formatCompactNumber(totals[key], 1))})`
    if (!isFirstPage) return title
    return (
      <span className={styles.tab}>
        {title} <Skeleton width={20} />
      </span>
    )
  }

  // Whoever has sent the search is in no field any more.
  useEffect(() => {
    // Focus on the body means that nothing has it. A field that is in use keeps its focus, and
    // `preventScroll` leaves the page where it is.
    if (document.activeElement === document.body) resultsRef.current?.focus({ preventScroll: true })
  }, [])

  return (
    <section
      ref={resultsRef}
      tabIndex={-1}
      aria-label={i18n.get('Business_Result_Title')}
      className={styles.results}
    >
      <p role="status" className={styles.status}>
        {totals && renderLabel(i18n.get(TABS[tab === 'user' ? 1 : 0].title), tab === 'user' ? 'user' : 'app')}
      </p>
      <div className={styles.bar}>
        <Tabs
          activeKey={tab === 'user' ? 'user' : 'app'}
          onChange={openTab}
          items={TABS.map(({ key, title }) => ({ key, label: renderLabel(i18n.get(title), key) }))}
          className={styles.tabs}
        />
        <SearchSortMenu
          activeType={sortType}
          data={RESULT_SORT_OPTIONS.map(({ key, name }) => ({ key, name: i18n.get(SORT_NAMES[name]) }))}
          hidden={tab === 'user'}
          handleChange={key => store.getState().setSortType(key)}
        />
      </div>
      <SearchAppResults isOpen={tab === 'app'} />
      {hasOpenedUsers && <SearchUserResults isOpen={tab === 'user'} />}
    </section>
  )
}
