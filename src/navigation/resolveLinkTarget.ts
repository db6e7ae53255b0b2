import { paywall } from '#/ui-kit/paywall'
import { openStack } from './popupStack'
import { screens } from './screens'
import { toolLinks } from './toolLinks'

/** Turns the query of an internal link into what it asks for; nothing when it names no place we know. */
export function resolveLinkTarget(query: URLSearchParams): (() => void) | undefined {
  const target = query.get('target')
  if (!target) return undefined
  if (target.startsWith('Home')) return () => screens.openHome(target, query.get('labelId'))
  if (target.startsWith('Purchase')) return () => paywall.open('banner')
  if (target === 'atomicPower') return () => toolLinks.open(query.get('type') ?? '')
  const link = { id: query.get('id') ?? '', ids: query.get('ids') ?? '' }
  for (const id of screens.ids()) {
    const { links = {}, path } = screens.rowOf(id) ?? {}
    if (!Object.hasOwn(links, target)) continue
    const isOfNothing = path?.includes(':') && !link.id
    return isOfNothing ? undefined : () => openStack(id, links[target](link))
  }
  return undefined
}
