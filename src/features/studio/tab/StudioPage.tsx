/*
 * Stacks header, banners, tools and galleries in one scrolling page. The page owns the scroll
 * element and lends its ref to GalleryList, which is mounted only once usePageInited says so.
 */
import { useEffect, useEffectEvent, useRef } from 'react'
import { PageKey } from '#/foundation/pageKeys'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { clearStudioRedDot } from '#/navigation/redDotRegistry'
import { usePageInited, usePageUrlSync } from '#/phone-kit/tabs/pageHooks'
import { tabsEvent } from '#/phone-kit/tabs/tabsEvent'
import { GalleryList } from './GalleryList'
import { StudioBanners } from './StudioBanners'
import { StudioHeader } from './StudioHeader'
import styles from './StudioPage.module.css'
import { ToolSection } from './ToolSection'

/** Tools for one's own photos, and galleries of apps that move. */
export function StudioPage() {
  const scrollRef = useRef<HTMLDivElement>(null)
  const isInited = usePageInited(PageKey.Studio)
  usePageUrlSync(PageKey.Studio, () => '/studio')
  useEffect(clearStudioRedDot, [])

  // The event is meant for all tabs, so the key is checked before scrolling.
  const goToTop = useEffectEvent(({ key }: { key: string }) => {
    if (key === 'studio') scrollRef.current?.scrollTo({ top: 0, behavior: smoothScroll() })
  })
  // What `on` returns serves as the cleanup, so the listener goes with the page.
  useEffect(() => tabsEvent.on('refresh', event => goToTop(event)), [])

  return (
    <div ref={scrollRef} className={styles.page}>
      <StudioHeader />
      <StudioBanners />
      <ToolSection />
      {isInited && <GalleryList scrollRef={scrollRef} />}
    </div>
  )
}
