import { type FocusEvent, useEffect, useRef, useState } from 'react'
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { coverUrl } from '#/domain/apps/cards/coverUrl'
import { useRemainingApps } from '#/domain/apps/liveApps'
import type { Publication, VavuzeBlock } from '#/foundation/api/records/apps'
import { i18n } from '#/foundation/i18n/i18n'
import { smoothScroll, wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { useIsCovered } from '#/navigation/useIsCovered'
import { classNames } from '#/ui-kit/classNames'
import { useInView } from '#/ui-kit/hooks/useInView'
import styles from './BannerCarousel.module.css'
import { HomeAppLink } from './HomeAppLink'
import { isSlideNear } from './isSlideNear'
import { LimitBadge } from './LimitBadge'

const SLIDE_MS = 3000
const SIDES_PX = 44

/** Large pictures that pass by themselves, once, and wait while somebody points at one or has moved to it by keys. */
export function BannerCarousel({ block, isFirst }: { block: VavuzeBlock; isFirst: boolean }) {
  const apps = useRemainingApps(block.pubRespList)
  const trackRef = useRef<HTMLUListElement>(null)
  const [index, setIndex] = useState(0)
  const [isHeld, setIsHeld] = useState(false)
  const [hasFocus, setHasFocus] = useState(false)
  const [hasPassed, setHasPassed] = useState(false)
  const [watchRef, isInView] = useInView({ threshold: 0.5 })
  const isCovered = useIsCovered()
  const isPassing = isInView && !isCovered && !isHeld && !hasFocus && !hasPassed && apps.length > 1

  useEffect(() => {
    if (!isPassing || wantsLessMotion()) return
    const timer = setTimeout(() => {
      const next = (index + 1) % apps.length
      showSlide(next)
      if (next === 0) setHasPassed(true)
    }, SLIDE_MS)
    return () => clearTimeout(timer)
  }, [isPassing, index, apps.length])

  function showSlide(at: number) {
    const track = trackRef.current
    const slide = track?.children[at]
    if (!track || !slide) return
    const distance = slide.getBoundingClientRect().x - track.children[index].getBoundingClientRect().x
    track.scrollBy({ left: distance, behavior: smoothScroll() })
  }

  function showFocus({ target }: FocusEvent) {
    // Not what a finger has pressed.
    if (!target.matches(':focus-visible')) return
    setHasFocus(true)
    target.closest('li')?.scrollIntoView({ block: 'nearest', inline: 'start', behavior: smoothScroll() })
  }

  function follow() {
    const track = trackRef.current
    if (!track) return
    // Negative where the page runs from right to left.
    const step = track.scrollWidth / apps.length
    setIndex(Math.min(apps.length - 1, Math.round(Math.abs(track.scrollLeft) / step)))
  }

  return (
    <section ref={watchRef} className={styles.carousel}>
      <ul
        ref={trackRef}
        className={styles.track}
        onScroll={follow}
        onTouchStart={() => setIsHeld(true)}
        onTouchEnd={() => setIsHeld(false)}
        onTouchCancel={() => setIsHeld(false)}
        onPointerEnter={({ pointerType }) => pointerType === 'mouse' && setIsHeld(true)}
        onPointerLeave={({ pointerType }) => pointerType === 'mouse' && setIsHeld(false)}
        onFocus={showFocus}
        onBlur={() => setHasFocus(false)}
      >
        {apps.map((app, at) => {
          const isNear = isSlideNear(at, index, apps.length)
          return (
            <li key={app.id} className={styles.slide} aria-hidden={!isNear}>
              {isNear && <BannerItem app={app} block={block} isFirst={isFirst && at === 0} />}
            </li>
          )
        })}
      </ul>
      <div className={styles.dots} aria-hidden>
        {apps.map(({ id }, at) => (
          <span key={id} className={classNames(styles.dot, at === index && styles.current)} />
        ))}
      </div>
    </section>
  )
}

interface BannerItemProps {
  app: Publication
  block: VavuzeBlock
  isFirst: boolean
}

function BannerItem({ app, block, isFirst }: BannerItemProps) {
  const width = window.innerWidth - SIDES_PX
  const { sampleImage } = app.resource
  return (
    <HomeAppLink app={app} block={block} className={styles.item}>
      <CoverMedia
        src={coverUrl(app.vavuzeCoverImage, width)}
        poster={coverUrl(app.vavuzeDefaultCoverImage, width)}
        color={sampleImage?.themeColor && `#${sampleImage.themeColor}`}
        isFirst={isFirst}
        videoProps={{ loop: true }}
        className={styles.picture}
      />
      <LimitBadge app={app} />
      <span className={styles.words}>
        <bdi className={styles.title}>{app.name}</bdi>
        <bdi className={styles.line}>{app.seo?.appendTitle}</bdi>
        <span className={styles.try}>{i18n.get('AppDetail_SEO_KeyFeatures_CTA')}</span>
      </span>
    </HomeAppLink>
  )
}
