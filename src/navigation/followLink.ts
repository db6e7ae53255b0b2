import { goToUrl } from '#/foundation/i18n/localeNavigation'
import { LogCategory, logger } from '#/foundation/log/logger'
import { resolveLinkTarget } from './resolveLinkTarget'
import { INTERNAL_LINK_PATH } from './screens'

/**
 * Goes where a link from outside leads: to a place inside the client, which answers true, or to another page. Nothing
 * but pages is opened: an address with another scheme could run as a script of ours.
 */
export function followLink(url: string): boolean {
  const target = URL.parse(url, window.location.origin)
  const action = target?.pathname.startsWith(INTERNAL_LINK_PATH) && findAction(target)
  if (action) {
    action()
    return true
  }
  if (target && /^https?:$/.test(target.protocol)) goToUrl(url)
  return false
}

function findAction({ searchParams, href }: URL): (() => void) | undefined {
  try {
    return resolveLinkTarget(searchParams)
  } catch (error) {
    logger.error(LogCategory.BUSINESS_ERROR, `This link leads nowhere: ${href}`, error)
    return undefined
  }
}
