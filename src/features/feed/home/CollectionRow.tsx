/*
 * Draws a named row of apps that scrolls sideways and fills only the tiles near the visible part.
 * Two conditions decide on a tile: the row has come near the screen, and the tile's index lies
 * within the range held in state. Scrolling moves that range through a throttled listener, while
 * tiles outside it stay as empty list items. A drawn tile starts its own watch over its video, if
 * it has one.
 */
import { useDeferredValue, useEffect, useEffectEvent, useRef, useState } from 'react'
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { coverUrl } from '#/domain/apps/cards/coverUrl'
import { playInView } from '#/domain/apps/cards/playInView'
import { useRemainingApps } from '#/domain/apps/liveApps'
import type { Publication, VavuzeBlock } from '#/foundation/api/records/apps'
import { throttle } from '#/ui-kit/hooks/throttle'
import { useInView } from '#/ui-kit/hooks/useInView'
import styles from './CollectionRow.module.css'
import { HomeAppLink } from './HomeAppLink'
import { LimitBadge } from './LimitBadge'

const TILE_PX = 96
/**
 * From the start of one tile to the start of the next: 96 px of tile and 12 px between. The range
 * is computed from this number, so it has to agree with the stylesheet.
 */
const STEP_PX = 108
/** Beyond those on the screen; the others come with the first touch. */
const SPARE_TILES = 2
/** Tiles this far outside of the screen exist already. */
const MARGIN_PX = 500
const FOLLOW_PERIOD_MS = 100
const PLAYED_SHARE = 0.2

/** Apps under one name, in a row that runs off the edge. */
export function CollectionRow({ block }: { block: VavuzeBlock }) {
  const apps = useRemainingApps(block.pubRespList)
  const scrollerRef = useRef<HTMLUListElement>(null)
  const [watchRef, isInView] = useInView({ rootMargin: `${MARGIN_PX}px`, once: true })
  // Several rows come into view at once: deferred, they are drawn in small steps.
  const isNear = useDeferredValue(isInView)
  // Before any scrolling, a window of 390 px gives 4 tiles and 2 spare ones, so indexes 0 to 6 are
  // drawn.
  const [{ first, last }, setRange] = useState(() => ({
    first: 0,
    last: Math.ceil(window.innerWidth / STEP_PX) + SPARE_TILES,
  }))

  // An effect event sees the latest first and last, although the listener is attached only once.
  const follow = useEffectEvent(() => {
    const scroller = scrollerRef.current
    if (!scroller?.clientWidth) return
    // Negative where the page runs from right to left.
    const start = Math.abs(scroller.scrollLeft)
    // Scrolled to 1000 px with 390 px visible, first is 500 / 108 rounded down, 4, and last is
    // 1890 / 108 rounded up, 18.
    const range = {
      first: Math.floor(Math.max(0, start - MARGIN_PX) / STEP_PX),
      last: Math.ceil((start + scroller.clientWidth + MARGIN_PX) / STEP_PX),
    }
    // A new object would render the row again even with equal numbers, so both are compared first.
    if (range.first !== first || range.last !== last) setRange(range)
  })

  useEffect(() => {
    const scroller = scrollerRef.current
    const handleScroll = throttle(() => follow(), FOLLOW_PERIOD_MS)
    scroller?.addEventListener('scroll', handleScroll, { passive: true })
    return () => {
      scroller?.removeEventListener('scroll', handleScroll)
      // A throttled call may still be waiting when the row goes.
      handleScroll.cancel()
    }
  }, [])

  return (
    <section ref={watchRef} className={styles.row}>
      <h2 className={styles.name}>{block.name}</h2>
      <ul ref={scrollerRef} className={styles.tiles}>
        {apps.map((app, index) => {
          // Both ends are included. The list item exists either way, which keeps its place in the
          // row.
          const isDrawn = isNear && index >= first && index <= last
          return (
            <li key={app.id} className={styles.tile} aria-hidden={!isDrawn}>
              {isDrawn && <CollectItem app={app} block={block} />}
            </li>
          )
        })}
      </ul>
    </section>
  )
}

function CollectItem({ app, block }: { app: Publication; block: VavuzeBlock }) {
  const coverRef = useRef<HTMLDivElement>(null)
  const { sampleImage } = app.resource

  useEffect(() => {
    const video = coverRef.current?.querySelector('video')
    // What playInView returns serves as the effect's cleanup.
    return video ? playInView(video, PLAYED_SHARE) : undefined
  }, [])

  return (
    <HomeAppLink app={app} block={block} className={styles.item}>
      <CoverMedia
        ref={coverRef}
        src={coverUrl(app.vavuzeCoverImage, TILE_PX)}
        poster={coverUrl(app.vavuzeDefaultCoverImage, TILE_PX)}
        color={sampleImage?.themeColor && `#${sampleImage.themeColor}`}
        isHeld
        videoProps={{ loop: true }}
        className={styles.picture}
      />
      <LimitBadge app={app} />
      <bdi className={styles.title}>{app.name}</bdi>
    </HomeAppLink>
  )
}
