import { contentEvents } from '#/foundation/events/contentEvents'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { buildFilterQuery } from '#/foundation/util/urlQuery'
import { historySync } from '#/navigation/history/historySync'
import { EXPLORE_PATH, usePageTreeStore } from '#/phone-kit/tabs/usePageTreeStore'

const labelTypeOf = (target: string) => {
  if (target.includes('Post')) return 'post'
  return target.includes('Explore') ? 'app' : 'faceswap'
}

/** A feed that is open takes the label at once, one that is still to load finds it in the address. */
function chooseLabel(type: string, id: string): void {
  if (type === 'app')
    historySync.replacePageUrl(localizePath(EXPLORE_PATH + buildFilterQuery({ labelId: id })))
  contentEvents.emit('labelChosen', { type, id })
}

/** Opens tab after tab along a path of the page tree, as far as it leads. */
export function openTabs(target: string, labelId: string | null): void {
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
