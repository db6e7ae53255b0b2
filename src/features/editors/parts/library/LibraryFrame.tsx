/*
 * Puts search, tabs and a scrolling, paged list around a library, whatever its items are. What is
 * typed, opened or scrolled goes to the library, and its store brings keyword, tab and list back,
 * so this component keeps no state of its own. The caller decides how items look through the
 * function it passes as children. Since the place of the scroller is handed to the library too, it
 * can be found again when the frame is mounted anew with the same library.
 */
import { type ReactNode, useEffect, useRef } from 'react'
import { useStore } from 'zustand'
import { PagedItems } from '#/domain/apps/lists/PagedItems'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { Tabs } from '#/ui-kit/controls/Tabs'
import { TextInput } from '#/ui-kit/controls/TextInput'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { ALL_TAB, FAVORITES_TAB, type Library, RECENT_TAB } from './createLibrary'
import styles from './LibraryFrame.module.css'

interface LibraryFrameProps<Item, Filters> {
  library: Library<Item, Filters>
  /**
   * Adds the favorites tab. Left out, there are three kinds of tabs: recent, all, and the labels.
   */
  hasFavorites?: boolean
  /** Beside the search. */
  filters?: ReactNode
  /**
   * A key and not a finished text. It is the title shown when nothing was found.
   */
  emptyTitle?: TextKey
  /**
   * Passed on to PagedItems. Each library brings one in the shape of its own cards.
   */
  skeleton: ReactNode
  /**
   * A function, so the caller lays out the grid itself and can filter the items first, as
   * StyleLibrary does.
   */
  children: (items: Item[]) => ReactNode
}

/** Search and tabs over whatever a library has to offer. Only that scrolls. */
export function LibraryFrame<Item, Filters>(props: LibraryFrameProps<Item, Filters>) {
  const { library, hasFavorites, filters, emptyTitle = 'Build_Nostyle_Title', skeleton, children } = props
  const { keyword, labelId, labels, list } = useStore(library)
  const scrollerRef = useRef<HTMLDivElement>(null)

  // Runs at mounting and when another library is passed, not at each render, which would throw the
  // reader back to the kept place.
  useEffect(() => {
    library.open()
    // Instant overrides smooth scrolling from a stylesheet. An animated way there would send
    // places in between to keepTop.
    scrollerRef.current?.scrollTo({ top: library.getTop(), behavior: 'instant' })
  }, [library])

  // The order here is the order on screen. Label ids share one set of keys with the fixed tabs, so
  // a label must not have the id of one of those.
  const tabs = [
    { key: RECENT_TAB, label: i18n.get('FormV2_Style_Recent') },
    ...(hasFavorites ? [{ key: FAVORITES_TAB, label: i18n.get('Workflow_Templates_My_Favorite') }] : []),
    { key: ALL_TAB, label: i18n.get('FormV2_Style_All_Type') },
    ...labels.map(({ id, name }) => ({ key: id, label: name })),
  ]
  return (
    <div className={styles.library}>
      <div className={styles.head}>
        <TextInput
          type="search"
          size="small"
          aria-label={i18n.get('Common_Search_Placeholder')}
          placeholder={i18n.get('Common_Search_Placeholder')}
          prefix={<SvgIcon icon="base-search" size={18} />}
          className={styles.search}
          value={keyword}
          onChange={event => library.search(event.target.value)}
        />
        {filters}
      </div>
      <Tabs items={tabs} activeKey={labelId} onChange={library.openTab} className={styles.tabs} />
      <div
        ref={scrollerRef}
        className={styles.content}
        onScroll={event => library.keepTop(event.currentTarget.scrollTop)}
      >
        <PagedItems
          list={list}
          loadMore={library.loadMore}
          skeleton={skeleton}
          empty={
            <ErrorView
              type={ErrorViewType.SEARCH_EMPTY}
              propTitle={i18n.get(emptyTitle)}
              propDesc={i18n.get('FormV2_Style_Search_Other')}
            />
          }
        >
          {children}
        </PagedItems>
      </div>
    </div>
  )
}
