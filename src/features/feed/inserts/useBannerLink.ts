import { type RefObject, useRef } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { tracker } from '#/analytics/tracker'
import { followLink } from '#/navigation/followLink'
import { useDelayedInViewport } from '#/ui-kit/hooks/useDelayedInViewport'
import { addBannerExpose } from './bannerExposeStore'

/** A banner counts as seen once this much of it has stayed in view for a second. */
const SEEN_SHARE = 0.8

interface BannerLinkOptions {
  id: string
  url?: string
  /** Where the banner stands, as events name it. */
  origin: string
  /** The banner has been used up and should go. */
  onExposed: () => void
  maxExpose?: number
}

/** A banner's tap, and its count: three sights or one tap to another page use it up. */
export function useBannerLink<Element extends HTMLElement = HTMLDivElement>({
  id,
  url,
  origin,
  onExposed,
  maxExpose = 3,
}: BannerLinkOptions): { bannerRef: RefObject<Element | null>; handleClick: () => void } {
  const bannerRef = useRef<Element>(null)

  function countSight(isInView: boolean) {
    if (!isInView) return
    tracker.exposure.banner_exposure({ origin, banner_id: id })
    if (addBannerExpose(id) >= maxExpose) onExposed()
  }
  useDelayedInViewport(bannerRef, { threshold: SEEN_SHARE, callback: countSight })

  function follow() {
    if (!url) return
    tracker.action.banner_click({ origin, banner_id: id, banner_link: url })
    if (followLink(url)) return
    addBannerExpose(id, maxExpose)
    onExposed()
  }

  return { bannerRef, handleClick: () => requireLogin('none', follow) }
}
