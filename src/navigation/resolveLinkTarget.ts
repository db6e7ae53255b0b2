import { contentEvents } from '#/foundation/events/contentEvents'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { PopupId } from '#/foundation/popupIds'
import { buildFilterQuery } from '#/foundation/util/urlQuery'
import { paywall } from '#/ui-kit/paywall'
import { historySync } from './history/historySync'
import { usePageTreeStore } from './pageTree/usePageTreeStore'
import { openStack } from './popupStack'
import { screens } from './screens'

const labelTypeOf = (target: string) => {
  if (target.includes('Post')) return 'post'
  return target.includes('Explore') ? 'app' : 'faceswap'
}

/** A feed that is open takes the label at once, one that is still to load finds it in the address. */
function chooseLabel(type: string, id: string): void {
  if (type === 'app') historySync.replacePageUrl(localizePath(`/${buildFilterQuery({ labelId: id })}`))
  contentEvents.emit('labelChosen', { type, id })
}

/** Opens tab after tab along a path of the page tree, as far as it leads. */
function openTabs(target: string, labelId: string | null): void {
  const names = target.split('$')
  for (const [at, name] of names.slice(1).entries()) {
    const group = names[at]
    const { groups, setActiveIndex } = usePageTreeStore.getState()
    const index = groups[group]?.children.indexOf(name) ?? -1
    if (index < 0) return
    setActiveIndex(group, index)
    if (labelId) chooseLabel(labelTypeOf(target), labelId)
  }
}

/** Turns the query of an internal link into what it asks for; nothing when it names no place we know. */
export function resolveLinkTarget(query: URLSearchParams): (() => void) | undefined {
  const target = query.get('target')
  if (!target) return undefined
  if (target.startsWith('Home')) return () => openTabs(target, query.get('labelId'))
  if (target.startsWith('Purchase')) return () => paywall.open('banner')
  if (target === 'atomicPower')
    return () => openStack(PopupId.AtomicIntroduce, { type: query.get('type') ?? '' })
  const link = { id: query.get('id') ?? '', ids: query.get('ids') ?? '' }
  for (const id of screens.ids()) {
    const { links = {}, path } = screens.rowOf(id) ?? {}
    if (!Object.hasOwn(links, target)) continue
    const isOfNothing = path?.includes(':') && !link.id
    return isOfNothing ? undefined : () => openStack(id, links[target](link))
  }
  return undefined
}
