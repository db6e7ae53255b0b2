import { PageGroup } from '#/foundation/pageKeys'

/** A page that is further away than this is unmounted. */
const MAX_MOUNTED_DISTANCE = 3
/** A visited page that comes this close is mounted again. */
const MOUNT_DISTANCE = 1

interface PageGroupState {
  /** Names of groups and pages, in the order of their tabs. */
  children: string[]
  activeIndex: number
  /** For each child: it has been open at least once. */
  loaded: boolean[]
  distance: number
}

interface PageState {
  /** Its view exists. */
  inited: boolean
  /** Steps from what the user sees: popups above it, and tabs beside it. */
  distance: number
}

export interface PageTreeState {
  groups: Record<string, PageGroupState>
  pages: Record<string, PageState>
}

interface PageTreeConfig {
  /** All pages, without the groups. */
  pageEnum: string[]
  pageEdge: Record<string, string[]>
  /** Opens the child `then` of the group `at` when the path contains `when`. */
  urlMatch: { at: string; when: string; then: string }[]
}

export function createPageTree(
  { pageEnum, pageEdge, urlMatch }: PageTreeConfig,
  path: string,
): PageTreeState {
  const groups = Object.entries(pageEdge).map(([group, children]) => {
    const match = urlMatch.find(rule => rule.at === group && path.includes(rule.when))
    const activeIndex = Math.max(0, match ? children.indexOf(match.then) : 0)
    return [
      group,
      { children, activeIndex, loaded: children.map((_, at) => at === activeIndex), distance: 1 },
    ]
  })
  return {
    groups: Object.fromEntries(groups),
    pages: Object.fromEntries(pageEnum.map(page => [page, { inited: false, distance: 1 }])),
  }
}

/** Opens tab after tab along the names, as far as they lead: each is a child of the one before. */
export function openAlong(
  tree: PageTreeState['groups'],
  [name, next, ...rest]: string[],
): PageTreeState['groups'] {
  const group = tree[name]
  const index = group?.children.indexOf(next) ?? -1
  if (index < 0) return tree
  const loaded = group.children.map((_, at) => at === index)
  return openAlong({ ...tree, [name]: { ...group, activeIndex: index, loaded } }, [next, ...rest])
}

/** The page that is open inside a group, or the page itself. */
export function findActivePage(tree: PageTreeState['groups'], name: string): string {
  const group = tree[name]
  return group ? findActivePage(tree, group.children[group.activeIndex]) : name
}

/** Moves a group to a distance, everything in it accordingly, and mounts and unmounts pages by it. */
export function moveGroup({ groups, pages }: PageTreeState, group: string, distance: number): PageTreeState {
  const tree = { ...groups, [group]: { ...groups[group], distance } }
  const status = { ...pages }
  const rootDistance = tree[PageGroup.Home]?.distance

  const moveChildren = (parent: PageGroupState) =>
    parent.children.forEach((name, at) => {
      const childDistance = parent.distance + (at === parent.activeIndex ? 0 : 1)
      if (tree[name]) {
        tree[name] = { ...tree[name], distance: childDistance }
        moveChildren(tree[name])
        return
      }
      const page = status[name]
      if (!page) return
      // What lies directly under the popups stays, or it would be gone when they close.
      const isShown = childDistance === rootDistance
      const isTooFar = childDistance > MAX_MOUNTED_DISTANCE && !isShown
      const isNear = childDistance <= MOUNT_DISTANCE && parent.loaded[at]
      status[name] = { inited: !isTooFar && (page.inited || isNear), distance: childDistance }
    })

  moveChildren(tree[group])
  return { groups: tree, pages: status }
}

/** Gives back the tabs that were taken away. The place of the community is also that of the chats. */
export function restoreChildren(group: PageGroupState, names: string[]): PageGroupState {
  const known = group.children.map(name => (name === PageGroup.Message ? PageGroup.Inspired : name))
  return {
    ...group,
    children: names,
    loaded: names.map(name => group.loaded[known.indexOf(name as PageGroup)] ?? false),
    activeIndex: Math.max(0, names.indexOf(known[group.activeIndex])),
  }
}

/** Takes a tab away; the one that was open stays open, or its neighbour does. */
export function removeChild(group: PageGroupState, name: string): PageGroupState {
  const index = group.children.indexOf(name)
  if (index < 0) return group
  const isAfter = (_: unknown, at: number) => at !== index
  return {
    ...group,
    children: group.children.filter(isAfter),
    loaded: group.loaded.filter(isAfter),
    activeIndex: Math.max(0, group.activeIndex - (group.activeIndex >= index ? 1 : 0)),
  }
}
