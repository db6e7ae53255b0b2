import { type RefObject, useRef } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { tracker } from '#/analytics/tracker'
import { goToUrl } from '#/foundation/i18n/localeNavigation'
import { LogCategory, logger } from '#/foundation/log/logger'
import { resolveLinkTarget } from '#/navigation/resolveLinkTarget'
import { INTERNAL_LINK_PATH } from '#/navigation/screens'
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

/** What an internal link asks for; nothing for links that lead out of the client. */
function findInternalAction(url: string): (() => void) | undefined {
  try {
    const { pathname, searchParams } = new URL(url, window.location.origin)
    return pathname.startsWith(INTERNAL_LINK_PATH) ? resolveLinkTarget(searchParams) : undefined
  } catch (error) {
    logger.error(LogCategory.BUSINESS_ERROR, `This banner leads nowhere: ${url}`, error)
    return undefined
  }
}

/** Only pages: an address with another scheme could run as a script of ours. */
const isPage = (url: string) =>
  URL.canParse(url, window.location.origin) && /^https?:$/.test(new URL(url, window.location.origin).protocol)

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
    const action = findInternalAction(url)
    if (action) {
      action()
      return
    }
    addBannerExpose(id, maxExpose)
    onExposed()
    if (isPage(url)) goToUrl(url)
  }

  return { bannerRef, handleClick: () => requireLogin('none', follow) }
}
