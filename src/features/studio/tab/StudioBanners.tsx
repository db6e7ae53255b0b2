/*
 * Loads the studio's banners and shows them as an endless row of slides. useBanners holds
 * undefined until the first answer, then a list: undefined draws a skeleton, an empty list draws
 * nothing, and a filled one goes to BannerTrack. A tap passes divertRun and requireLogin before
 * the link is followed.
 */
import { useEffect, useRef, useState } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { useUserStore } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import { divertRun } from '#/domain/install/isAppOffered'
import { BannerType, capabilityApi } from '#/foundation/api/capabilityApi'
import type { Banner } from '#/foundation/api/records/apps'
import { LogCategory, logger } from '#/foundation/log/logger'
import { joinStaticBase } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { followLink } from '#/navigation/followLink'
import { useIsCovered } from '#/navigation/useIsCovered'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { SlideTrack } from '#/ui-kit/lists/SlideTrack'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import styles from './StudioBanners.module.css'

const COUNT = 5
const SLIDE_MS = 10_000
const WIDTH = '720'

/** What the studio wants to show first. Without banners the tools move up. */
export function StudioBanners() {
  const banners = useBanners()
  // The tools are tapped at once: they don't move when the banners arrive.
  if (!banners) return <Skeleton shape="picture" className={styles.coming} />
  // For an empty list this is false, which React renders as nothing.
  return banners.length > 0 && <BannerTrack banners={banners} />
}

function BannerTrack({ banners }: { banners: Banner[] }) {
  const isCovered = useIsCovered()
  // A ref, so that noting an id causes no new render. An endless track comes round to the same
  // slides, and the set keeps each banner to one exposure for as long as the track is mounted.
  const reported = useRef(new Set<string>())

  function reportSeen(at: number) {
    const { id } = banners[at]
    if (reported.current.has(id)) return
    reported.current.add(id)
    tracker.exposure.banner_exposure({ origin: 'studio', banner_id: id })
  }

  return (
    <SlideTrack
      ids={banners.map(({ id }) => id)}
      slideMs={SLIDE_MS}
      isCovered={isCovered}
      isEndless
      onSeen={reportSeen}
      className={styles.banners}
      renderSlide={at => <BannerSlide banner={banners[at]} />}
    />
  )
}

function BannerSlide({ banner: { id, image, url, mainTitle, subTitle } }: { banner: Banner }) {
  function open() {
    if (!url) return
    tracker.action.banner_click({ origin: 'studio', banner_id: id, banner_link: url })
    followLink(url)
  }
  function press() {
    // When divertRun returns true the tap is used up: no login is asked for and no click is
    // tracked.
    if (!divertRun()) requireLogin('none', open)
  }
  return (
    <button type="button" className={styles.banner} onClick={press}>
      <BaseImage
        src={cdnImageUrl(joinStaticBase(image), { resize: WIDTH })}
        alt=""
        loading="eager"
        opacityAnimation
        className={styles.picture}
        imgClass={styles.image}
      />
      {(mainTitle || subTitle) && (
        <span className={styles.words}>
          <bdi className={styles.title}>{mainTitle}</bdi>
          <bdi>{subTitle}</bdi>
        </span>
      )}
    </button>
  )
}

/** Nothing while they are on their way. */
function useBanners(): Banner[] | undefined {
  const userId = useUserStore(({ userState }) => userState.userId)
  const [banners, setBanners] = useState<Banner[]>()
  // Loads again when the user changes; the old banners stay until the new answer is in.
  useEffect(() => {
    let isCurrent = true
    // A reply with code 0 and data replaces the list. Otherwise what is known stays: three banners
    // remain three, while a failed first load gives an empty list, which ends the skeleton.
    capabilityApi.studioBanner({ pageSize: COUNT, bannerType: BannerType.Atom }).then(
      ({ code, data }) => isCurrent && setBanners(known => (code === 0 && data ? data.list : (known ?? []))),
      error => {
        logger.error(LogCategory.BUSINESS_ERROR, 'The banners of the studio could not be loaded', error)
        if (isCurrent) setBanners(known => known ?? [])
      },
    )
    // An answer for the previous user can arrive after the next request has begun; the flag keeps
    // it from overwriting the newer list.
    return () => {
      isCurrent = false
    }
  }, [userId])
  return banners
}
