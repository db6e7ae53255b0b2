/*
 * Shows the results for one keyword, with a store of its own that is filled from the address's
 * keyword and sort order. Results reads the open tab from that store and draws apps and people as
 * two lists, hiding the one that isn't open instead of unmounting it. Tab presses and sort choices
 * go back into the store, and the counts beside the tabs come out of it. Since both lists scroll
 * in the same ancestor element, useTabPlaces remembers a position for each.
 */
import { Activity, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { findResultSort, ResultSortType } from '#/domain/posts/model/resultSort'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { placeCountLetter } from '#/foundation/i18n/runCountLabel'
import type { PopupId } from '#/foundation/popupIds'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import type { ScreenParams } from '#/navigation/ScreenParams'
import { formatCompactNumber } from '#/ui-kit/controls/formatCompactNumber'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { ChoiceMenu } from '#/wide-kit/ChoiceMenu'
import { PCFooter } from '#/wide-kit/PCFooter'
import tabs from '#/wide-kit/pageTabs.module.css'
import { FoundPeople } from '../results/SearchUserResults'
import { SearchProvider, useSearchStore } from '../store/useSearchStore'
import { useResultsOfUser } from '../useSearchPage'
import { FoundApps } from './FoundApps'
import styles from './ResultsPage.module.css'

const TABS = [
  { key: 'app', text: 'Tab_Creator_Action' },
  { key: 'user', text: 'Tab_Author_Action' },
] as const
/**
 * Follows from TABS, so another entry there also needs a starting place in useTabPlaces.
 */
type Tab = (typeof TABS)[number]['key']

const SORTS = [
  { value: ResultSortType.popular, text: 'App_Popular_Filter' },
  { value: ResultSortType.run, text: 'App_MostRun_Filter' },
] satisfies { value: ResultSortType; text: TextKey }[]

/** What was found for the address's keyword. Another search is another page. */
export const ResultsPage = ({ keyword = '', sortType }: ScreenParams[PopupId.SearchWrapper]) => (
  <SearchProvider init={{ keyword, sortType: findResultSort(sortType) }}>
    <Results />
  </SearchProvider>
)

function Results() {
  const store = useSearchStore()
  const keyword = useSearchStore(state => state.keyword)
  // Whatever else the store holds as its tab counts as 'app' here.
  const tab = useSearchStore(({ tab }): Tab => (tab === 'user' ? tab : 'app'))
  // Once true it stays true: the people list is mounted on the first visit to its tab and merely
  // hidden after that.
  const [hasOpenedUsers, setHasOpenedUsers] = useState(tab === 'user')
  const { pageRef, scrollRef } = useTabPlaces(tab)
  useResultsOfUser()

  useEffect(
    () => () => {
      // Removes the stored word only if it is still this page's. If the page for 'cat' goes after
      // a search for 'dog' has stored its word, 'dog' stays.
      if (localStorage.getItem(STORAGE_KEYS.SEARCH_KEYWORD) === keyword)
        localStorage.removeItem(STORAGE_KEYS.SEARCH_KEYWORD)
    },
    [keyword],
  )

  function openTab(key: Tab) {
    if (key === 'user') setHasOpenedUsers(true)
    store.getState().openTab(key)
  }

  return (
    <div ref={pageRef} className={styles.page}>
      <h1 className={styles.name}>{keyword || i18n.get('Common_Search_Placeholder')}</h1>
      <div className={styles.head}>
        <div className={tabs.tabs}>
          {TABS.map(({ key, text }) => (
            <button
              key={key}
              type="button"
              aria-pressed={key === tab}
              className={tabs.tab}
              onClick={() => openTab(key)}
            >
              {i18n.get(text)} <Total tab={key} />
            </button>
          ))}
        </div>
        <SortDropdown isDisabled={tab === 'user'} />
      </div>
      <Activity mode={tab === 'app' ? 'visible' : 'hidden'}>
        <h2 className={styles.name}>{i18n.get('Tab_Creator_Action')}</h2>
        <FoundApps scrollRef={scrollRef} />
      </Activity>
      {hasOpenedUsers && (
        <Activity mode={tab === 'user' ? 'visible' : 'hidden'}>
          <div className={styles.people}>
            <FoundPeople
              isOneColumn
              scrollRef={scrollRef}
              emptyTitle={i18n.get('Search_NoCreatorFound_Text')}
            />
          </div>
        </Activity>
      )}
      <PCFooter />
    </div>
  )
}

/** How many there are, once that is known. */
function Total({ tab }: { tab: Tab }) {
  // Undefined means not known yet. A total of 0 is known and gets shown.
  const total = useSearchStore(({ totals }) => totals?.[tab])
  // The people count also goes by the app list: once that has failed, or without a keyword, an
  // unknown total shows nothing instead of a skeleton.
  const isComing = useSearchStore(({ keyword, lists }) => keyword !== '' && !lists.app.isFailed)
  if (total === undefined) return isComing && <Skeleton width={20} className={styles.coming} />
  return <span className={tabs.total}>({placeCountLetter(formatCompactNumber(total, 1))})</span>
}

/** People have one order only. */
function SortDropdown({ isDisabled }: { isDisabled: boolean }) {
  const store = useSearchStore()
  const sortType = useSearchStore(state => state.sortType)
  return (
    <ChoiceMenu
      choices={SORTS}
      value={sortType}
      onChoose={sort => store.getState().setSortType(sort)}
      isDisabled={isDisabled}
      position="br"
    />
  )
}

/** Both lists share the page's scroll bar: each is found again as far down as it was left. */
function useTabPlaces(tab: Tab) {
  const pageRef = useRef<HTMLDivElement>(null)
  // Null until the layout effect below has run, so it is of no use while first rendering.
  const scrollRef = useRef<HTMLElement>(null)
  const places = useRef({ app: 0, user: 0 })
  // The tab that the effect last ran for, which tells a switch from the first run.
  const shown = useRef(tab)

  // A layout effect, so that the place is restored before the browser paints the other list.
  useLayoutEffect(() => {
    // The scrolling element lies outside this component. Where there is none, no places are kept.
    const page = pageRef.current?.closest<HTMLElement>('[data-popup-panel]') ?? null
    scrollRef.current = page
    if (!page) return
    // Apps left at 1200 come back at 1200, and people opened for the first time start at 0. On the
    // first run both tabs are equal, so the scroll position isn't touched.
    if (shown.current !== tab) page.scrollTop = places.current[tab]
    shown.current = tab
    // Bound to this run's tab. The listener is replaced on a switch, so scrolling to the restored
    // place isn't noted for the tab that was left.
    const note = () => {
      places.current[tab] = page.scrollTop
    }
    page.addEventListener('scroll', note, { passive: true })
    return () => page.removeEventListener('scroll', note)
  }, [tab])

  return { pageRef, scrollRef }
}
