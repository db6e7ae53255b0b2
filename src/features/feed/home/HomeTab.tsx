/*
 * Shows the composed home page: a fixed header, then rows and banners in the order that
 * arrangeBlocks gives them, and a button that leads to Discover. The content comes from the home
 * list store, whose status chooses between skeleton, failure and blocks. Loading starts on mount
 * if the store is still idle, again when the lock owner changes, and on a retry after a failure. A
 * refresh event for the home tab only scrolls to the top and loads nothing.
 */
import { type ReactNode, useDeferredValue, useEffect, useRef } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { HomeHeaderActions } from '#/domain/runs/entrance/HomeHeaderActions'
import { i18n } from '#/foundation/i18n/i18n'
import { PageGroup, PageKey } from '#/foundation/pageKeys'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { getUrlParam } from '#/foundation/util/urlQuery'
import { historySync } from '#/navigation/history/historySync'
import { usePageInited, usePageUrlSync } from '#/phone-kit/tabs/pageHooks'
import { tabsEvent } from '#/phone-kit/tabs/tabsEvent'
import { usePageTreeStore } from '#/phone-kit/tabs/usePageTreeStore'
import { Button } from '#/ui-kit/controls/Button'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LateErrorView } from '#/ui-kit/feedback/LateErrorView'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { BrandLogo } from '#/ui-kit/media/BrandLogo'
import { arrangeBlocks, BANNERS, ROW } from './arrangeBlocks'
import { BannerCarousel } from './BannerCarousel'
import { CollectionRow } from './CollectionRow'
import { HomeSkeleton } from './HomeSkeleton'
import styles from './HomeTab.module.css'
import { lockOwnerOf } from './lockOwnerOf'
import { useHomeListStore } from './useHomeListStore'

const LOGO_PX = 26

/** The page that the brand's editors compose: rows of apps, and large banners between them. */
export function HomeTab() {
  const pageRef = useRef<HTMLDivElement>(null)
  // Deferred, a page full of rows is drawn in small steps.
  const { status, topicLists, bannerLists, load } = useDeferredValue(useHomeListStore())
  const isInited = usePageInited(PageKey.Home_Page)
  usePageUrlSync(PageKey.Home_Page, getHomePath)

  useEffect(() => {
    // Asks the store directly, as the deferred status above may lag behind. A page mounted again
    // after loading keeps what is there.
    if (useHomeListStore.getState().status === 'idle') void load()
  }, [load])
  useLockOwnerChange(load)

  useEffect(
    () =>
      tabsEvent.on('refresh', ({ key }) => {
        // The scrolling element is the parent, not the page's own div.
        if (key === 'home') pageRef.current?.parentElement?.scrollTo({ top: 0, behavior: smoothScroll() })
      }),
    [],
  )

  function renderContent(): ReactNode {
    // Idle counts as loading, since the first render comes before the effect that starts the load.
    if (status === 'idle' || status === 'loading') return <HomeSkeleton />
    if (status === 'failed') return <LoadFailure onRetry={() => void load()} />
    const blocks = arrangeBlocks({ topicLists, bannerLists })
    if (blocks.length === 0) return <LateErrorView type={ErrorViewType.CREATOR_EMPTY} imageSize="large" />
    return (
      <>
        {blocks.map((block, index) => {
          // A block of neither type draws nothing. A banner block is first only at index 0, so one
          // below a row does not count.
          if (block.type === ROW) return <CollectionRow key={block.id} block={block} />
          return (
            block.type === BANNERS && <BannerCarousel key={block.id} block={block} isFirst={index === 0} />
          )
        })}
        <Button type="secondary" size="large" className={styles.more} onClick={openDiscover}>
          {i18n.get('Home_Discover_More')}
        </Button>
      </>
    )
  }

  return (
    <div ref={pageRef} className={styles.page}>
      <header className={styles.header}>
        <h1>
          <BrandLogo height={LOGO_PX} />
        </h1>
        <HomeHeaderActions place="home" />
      </header>
      <div className={styles.content}>{isInited && renderContent()}</div>
    </div>
  )
}

const openDiscover = () => usePageTreeStore.getState().setActivePage(PageGroup.Home, PageGroup.Discover)

/** The order that a link asks for is that of Discover's feed, which has still to read it. */
function getHomePath(): string {
  // Keeps the sort order when the address is rewritten: sortType=popular gives
  // /home?sortType=popular. Other params are dropped.
  const sortType = getUrlParam('sortType', historySync.pageUrl)
  return sortType ? `/home?${new URLSearchParams({ sortType })}` : '/home'
}

function useLockOwnerChange(reload: () => Promise<void>): void {
  const owner = useUserStore(lockOwnerOf)
  // Starts with the present owner, so mounting does not cause a second load beside the first.
  const known = useRef(owner)
  useEffect(() => {
    // Also stops the effect when only the reload function has changed.
    if (known.current === owner) return
    // Noted before the load starts, so another run for the same owner ends at the check above.
    known.current = owner
    void reload()
  }, [owner, reload])
}
