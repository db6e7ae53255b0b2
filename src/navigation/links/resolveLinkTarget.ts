/*
 * Turns a link's query into a function that the caller runs when it wants to go there; resolving
 * alone opens nothing. Targets starting with `Home` walk down the page tree and may pass on a
 * label, two more kinds go to the purchase popup or a studio tool, and the rest are looked up in a
 * table of screens. Stores are read only when the function runs, so it acts on the state of that
 * moment.
 */
import { contentEvents } from '#/foundation/events/contentEvents'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { PopupId } from '#/foundation/popupIds'
import { buildFilterQuery } from '#/foundation/util/buildFilterQuery'
import { purchaseInjectable } from '#/ui-kit/purchaseInjectable'
import { historySync } from '../history/historySync'
import { usePageTreeStore } from '../pageTree/usePageTreeStore'
import { usePopupStackStore } from '../usePopupStackStore'
import { studioToolRef } from './studioToolRef'

/**
 * The tuple is spread into `openStack`, so its order must match those parameters. Without a url,
 * as for `TaskList`, the screen brings no address of its own.
 */
type Screen = (query: { id: string; ids: string }) => [id: PopupId, props: object, url?: string]

/**
 * Keeps an id within one path segment: `a/b` becomes `a%2Fb`.
 */
const part = encodeURIComponent

const SCREENS: Record<string, Screen> = {
  topicDetail: ({ id }) => [PopupId.TopicDetail, { topicId: id }, `/tag/${part(id)}`],
  postDetail: ({ id }) => [PopupId.PostDetail, { postId: id }, `/post/${part(id)}`],
  appDetail: ({ id }) => [PopupId.AppDetailPage, { appId: id }, `/${part(id)}`],
  faceSwapDetail: ({ id }) => [PopupId.FaceSwapDetailPopup, { faceSwapId: id }, `/faceswap/${part(id)}`],
  faceSwap: () => [PopupId.FaceSwapFeedPopup, {}, '/faceswap'],
  deepLinkFaceSwap: ({ ids }) => [PopupId.FaceSwapFeedPopup, { topFaceSwapIds: ids }, '/faceswap'],
  TaskList: ({ id }) => [PopupId.TaskView, { taskId: id }],
  emoji: () => [PopupId.AIEmoji, { source: 'studio_tab_banner' }, '/emoji'],
  idPhoto: () => [PopupId.IDPhoto, { source: 'studio_tab_banner' }, '/idPhoto'],
  dressUp: () => [PopupId.DressUp, { source: 'studio_tab_banner' }, '/dressUp'],
  discoverDressUp: () => [PopupId.DressUp, { source: 'discover_ad_dressup' }, '/dressUp'],
}

const labelTypeOf = (target: string) => {
  // `Post` is tested first and wins if both words occur; a target with neither counts as
  // `faceswap`.
  if (target.includes('Post')) return 'post'
  return target.includes('Explore') ? 'app' : 'faceswap'
}

/** A feed that is open takes the label at once, one that is still to load finds it in the address. */
function chooseLabel(type: string, id: string): void {
  // Only this type changes the page's address; the others are told by the event alone.
  if (type === 'app') historySync.replacePageUrl(localizePath(`/${buildFilterQuery({ labelId: id })}`))
  contentEvents.emit('labelChosen', { type, id })
}

/** Opens tab after tab along a path of the page tree, as far as it leads. */
function openTabs(target: string, labelId: string | null): void {
  const names = target.split('$')
  for (const [at, name] of names.slice(1).entries()) {
    // `at` counts from the shortened list, so it points at the parent in `names`: `Home$A$B` gives
    // the pairs Home, A and then A, B.
    const group = names[at]
    const { groups, setActiveIndex } = usePageTreeStore.getState()
    const index = groups[group]?.children.indexOf(name) ?? -1
    // An unknown group or tab ends the walk, and the tabs opened so far stay open.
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
  if (target.startsWith('Purchase')) return () => purchaseInjectable.openPurchasePopup('banner')
  if (target === 'atomicPower') return () => studioToolRef.startStudioTool(query.get('type') ?? '')
  // A plain lookup would also find inherited names such as `toString` and call them as screens.
  if (!Object.hasOwn(SCREENS, target)) return undefined
  const screen = SCREENS[target]({ id: query.get('id') ?? '', ids: query.get('ids') ?? '' })
  return () => usePopupStackStore.getState().openStack(...screen)
}
