import { localizePath } from '#/foundation/i18n/localeNavigation'
import { LogCategory, logger } from '#/foundation/log/logger'
import { historySync } from '#/navigation/history/historySync'

/** A feed that is still to load finds its label in the address. */
const labelQuery = (id: string | null) => (id ? `?${new URLSearchParams({ labelId: id })}` : '')

/** The page was loaded with an internal link: shows home, and over it what the link names. */
export async function followInternalLink(search: string): Promise<void> {
  const query = new URLSearchParams(search)
  historySync.replacePageUrl(localizePath(`/${labelQuery(query.get('labelId'))}`))
  try {
    const { resolveLinkTarget } = await import('#/navigation/resolveLinkTarget')
    resolveLinkTarget(query)?.()
  } catch (error) {
    logger.error(LogCategory.GLOBAL, `An internal link has failed: ${search}`, error)
  }
}
