import { type RefObject, useEffect, useEffectEvent, useRef } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { tracker } from '#/analytics/tracker'
import { goToUrl } from '#/foundation/i18n/localeNavigation'
import { LogCategory, logger } from '#/foundation/log/logger'
import { INTERNAL_LINK_PATH, resolveLinkTarget } from '#/mobile/navigation/links/resolveLinkTarget'
import { addBannerExpose } from './bannerExposeStore'

/** A banner counts as seen once this much of it has stayed in view for this long. */
const SEEN_SHARE = 0.8
const SEEN_MS = 1000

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

  const countSight = useEffectEvent(() => {
    tracker.exposure.banner_exposure({ origin, banner_id: id })
    if (addBannerExpose(id) >= maxExpose) onExposed()
  })

  useEffect(() => {
    if (!bannerRef.current) return
    let timer: ReturnType<typeof setTimeout> | undefined
    const observer = new IntersectionObserver(
      ([{ isIntersecting }]) => {
        clearTimeout(timer)
        if (isIntersecting) timer = setTimeout(() => countSight(), SEEN_MS)
      },
      { threshold: SEEN_SHARE },
    )
    observer.observe(bannerRef.current)
    return () => {
      clearTimeout(timer)
      observer.disconnect()
    }
  }, [id])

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
