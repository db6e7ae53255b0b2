/*
 * Turns one block of the home page into a carousel of large banners, each a link to its app with
 * picture or film, badge and words. BannerCarousel hands the ids and the timing to SlideTrack,
 * which asks for a slide by its index.
 */
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { coverUrl } from '#/domain/apps/cards/coverUrl'
import { useRemainingApps } from '#/domain/apps/liveApps'
import type { Publication, VavuzeBlock } from '#/foundation/api/records/apps'
import { i18n } from '#/foundation/i18n/i18n'
import { useIsCovered } from '#/navigation/useIsCovered'
import { SlideTrack } from '#/ui-kit/lists/SlideTrack'
import styles from './BannerCarousel.module.css'
import { HomeAppLink } from './HomeAppLink'
import { LimitBadge } from './LimitBadge'

const SLIDE_MS = 3000
/**
 * Taken off the window's width to get the width of a banner: 390 px leave 346 px for the cover.
 */
const SIDES_PX = 44

/** Large pictures that pass by themselves, once. */
export function BannerCarousel({ block, isFirst }: { block: VavuzeBlock; isFirst: boolean }) {
  const apps = useRemainingApps(block.pubRespList)
  // The ids and the slides come from the same array, so an index fits both. Only the first slide
  // of a first block counts as first.
  return (
    <SlideTrack
      ids={apps.map(({ id }) => id)}
      slideMs={SLIDE_MS}
      isCovered={useIsCovered()}
      className={styles.carousel}
      renderSlide={at => <BannerItem app={apps[at]} block={block} isFirst={isFirst && at === 0} />}
    />
  )
}

interface BannerItemProps {
  app: Publication
  block: VavuzeBlock
  isFirst: boolean
}

function BannerItem({ app, block, isFirst }: BannerItemProps) {
  // Read while rendering; a resized window alone does not request another size.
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
