import { create } from 'zustand'
import { brandConfig } from '#/foundation/config/brandConfig'
import { feConfig } from '#/foundation/config/feConfig'
import { contentEvents } from '#/foundation/events/contentEvents'
import { QueuedEmitter } from '#/foundation/events/SimpleEmitter'
import { PageGroup, PageKey } from '#/foundation/pageKeys'
import { getUrlParam } from '#/foundation/util/urlQuery'
import { INTERNAL_LINK_PATH } from '#/navigation/screens'
import {
  createPageTree,
  findActivePage,
  moveGroup,
  openAlong,
  type PageTreeState,
  removeChild,
  restoreChildren,
} from './pageTree'

interface PageTreeStore extends PageTreeState {
  /** The Home group lies as far away as there are popups above it. */
  updateRootDistance: (group: string, distance: number) => void
  /** Builds a page's view (for a group: that of its open page) and announces the switch to it. */
  mountPage: (name: string) => void
  setActiveIndex: (group: string, index: number | undefined) => void
  setActivePage: (group: string, name: string) => void
  /** Leaves only the main tabs that this user has. */
  updateHomeChildren: (rights: { isShowChatbot: boolean; hiddenStudio: boolean }) => void
}

/** Tells a page, by its name, that it has been opened; one that mounts afterwards still hears it. */
export const pageSwitchEmitter = new QueuedEmitter<Record<string, void>>()

function readConfig() {
  const spec = feConfig.appSpec[brandConfig.productKey]
  return { pageEnum: feConfig.pageConfig.pageEnum, ...spec.pageConfig }
}

/** The feed of all apps. */
export const EXPLORE_PATH = '/explore'

/** What the address opens. Older ones of the feed have only a label, or the apps that it begins with. */
function chooseStartTabs(groups: PageTreeState['groups']): PageTreeState['groups'] {
  if (groups[PageGroup.Home]?.activeIndex !== 0) return groups
  const isLink = window.location.pathname.includes(INTERNAL_LINK_PATH)
  const target = isLink ? getUrlParam('target') : null
  if (target?.startsWith(PageGroup.Home)) return openAlong(groups, target.split('$'))
  const isFeed =
    window.location.pathname.endsWith(EXPLORE_PATH) || getUrlParam('labelId') || getUrlParam('topAppId')
  return isFeed ? openAlong(groups, [PageGroup.Home, PageGroup.Discover]) : groups
}

function createStartTree(): PageTreeState {
  const { groups, pages } = createPageTree(readConfig(), window.location.pathname)
  const startGroups = chooseStartTabs(groups)
  const openPage = findActivePage(startGroups, PageGroup.Home)
  return { groups: startGroups, pages: { ...pages, [openPage]: { inited: true, distance: 0 } } }
}

/** The tab pages and the tabs inside them: which one is open, which pages exist. */
export const usePageTreeStore = create<PageTreeStore>()((set, get) => ({
  ...createStartTree(),

  updateRootDistance: (group, distance) => {
    if (get().groups[group]) set(state => moveGroup(state, group, distance))
  },

  mountPage: name => {
    const page = findActivePage(get().groups, name)
    const status = get().pages[page]
    if (!status) return
    // One turn later, so that listeners see the new tab.
    setTimeout(() => {
      contentEvents.emit('pageSwitched', { page })
      pageSwitchEmitter.emit(page)
    })
    set(({ pages }) => ({ pages: { ...pages, [page]: { ...status, inited: true } } }))
  },

  setActiveIndex: (name, index) => {
    const group = get().groups[name]
    if (!group || index === undefined || !(index in group.children)) return
    const loaded = group.loaded.map((isLoaded, at) => isLoaded || at === index)
    set(({ groups, pages }) =>
      moveGroup(
        { groups: { ...groups, [name]: { ...group, activeIndex: index, loaded } }, pages },
        name,
        group.distance,
      ),
    )
    // Another tab may be open by now: nothing shows then.
    const { groups } = get()
    if (findActivePage(groups, PageGroup.Home) === findActivePage(groups, name))
      get().mountPage(group.children[index])
  },

  setActivePage: (group, name) => {
    const index = get().groups[group]?.children.indexOf(name)
    if (index !== -1) get().setActiveIndex(group, index)
  },

  updateHomeChildren: ({ isShowChatbot, hiddenStudio }) => {
    const before = get().groups[PageGroup.Home]
    if (!before) return
    let home = restoreChildren(before, readConfig().pageEdge[PageGroup.Home] ?? before.children)
    if (isShowChatbot) {
      const isAtTopics =
        before.children[before.activeIndex] === PageGroup.Inspired &&
        !window.location.pathname.endsWith('/chat-message')
      // Whoever looks for topics has no use for chats.
      if (isAtTopics) home = { ...home, activeIndex: 0, loaded: home.loaded.map((_, at) => at === 0) }
      const children = home.children.map(name => (name === PageGroup.Inspired ? PageGroup.Message : name))
      home = { ...home, children }
    } else {
      home = removeChild(home, PageGroup.Message)
    }
    if (hiddenStudio) home = removeChild(home, PageKey.Studio)
    set(({ groups }) => ({ groups: { ...groups, [PageGroup.Home]: home } }))
    const openTab = home.children[home.activeIndex]
    if (openTab !== before.children[before.activeIndex]) get().setActivePage(PageGroup.Home, openTab)
  },
}))
