/*
 * Runs the pure tab-tree functions against the app's default page configuration, so a change there
 * can fail these tests too. A tree is built from a path, then opened along names or moved to a
 * distance, and `findActivePage` reads the result by descending from `Home`. The last two tests
 * use small hand-made groups, as they concern only the order, index and loaded flags of one group.
 */
import { expect, it } from 'vitest'
import defaults from '#/foundation/config/defaultFeConfig.json'
import {
  createPageTree,
  findActivePage,
  moveGroup,
  openAlong,
  type PageTreeState,
  removeChild,
  restoreChildren,
} from './pageTree'

const { pageEnum } = defaults.data.pageConfig
const createTree = (path: string) =>
  createPageTree({ pageEnum, ...defaults.data.appSpec.brand.pageConfig }, path)

// Rules match by substring, so a language prefix does no harm. `/follow/7/following` contains
// `/follow` as well, yet has to stay on the first tab.
it.each([
  ['/', 'Home_Page'],
  ['/ja/user/7/drafts', 'Draft_Page'],
  ['/user/7/favorite-app', 'Profile_Liked_App_Page'],
  ['/like', 'Like_Page'],
  ['/ar/follow', 'Follow_Page'],
  ['/follow/7/following', 'Home_Page'],
])('opens %s on %s', (path, page) => {
  expect(findActivePage(createTree(path).groups, 'Home')).toBe(page)
})

// The walk stops at the first name that is no child of the one before: `Nowhere` leaves `Home` at
// index 0, and `Draft_Page` is not reached.
it.each([
  ['Home$Discover', 'Explore_Page'],
  ['Home$Discover$Follow_Page', 'Follow_Page'],
  ['Home$Profile$Profile_Liked', 'Profile_Liked_App_Page'],
  ['Home$Nowhere$Draft_Page', 'Home_Page'],
])('follows %s to %s', (names, page) => {
  expect(findActivePage(openAlong(createTree('/').groups, names.split('$')), 'Home')).toBe(page)
})

it('tells every page that it has been opened', () => {
  const { groups, pages } = createTree('/')
  // Names without a group of their own are pages. Each needs an entry in `pages`, since
  // `moveGroup` skips names that have none.
  const leaves = Object.values(groups).flatMap(({ children }) => children.filter(name => !groups[name]))
  expect(leaves.filter(name => !pages[name])).toEqual([])
})

it('unmounts far pages under popups, but never the one that lies open below them', () => {
  const { groups } = createTree('/')
  // Every main tab counts as visited here, because `moveGroup` mounts a page again only if its
  // parent has it marked as loaded.
  const visited: PageTreeState = {
    groups: { ...groups, Home: { ...groups.Home, loaded: groups.Home.children.map(() => true) } },
    pages: Object.fromEntries(pageEnum.map(page => [page, { inited: true, distance: 0 }])),
  }
  const mounted = (popups: number, from = visited) => {
    const { pages } = moveGroup(from, 'Home', popups)
    return pageEnum.filter(page => !page.startsWith('Message') && pages[page].inited)
  }
  // With two popups the open main tab is at 2 and its neighbours at 3, which is still within the
  // limit; closed tabs inside those neighbours are at 4 and go.
  const openPages = ['Home_Page', 'Explore_Page', 'Studio', 'Topic_Page', 'Draft_Page']
  expect(mounted(2)).toEqual(openPages)
  expect(mounted(5)).toEqual(['Home_Page'])
  // Back on the tabs, what is one step away is there again.
  expect(mounted(0, moveGroup(visited, 'Home', 5))).toEqual(openPages)
})

// With index 2 open, removing `b` at 1 shifts the index to 1, still `c`. Removing the open first
// tab would give -1, so it is held at 0; an unknown name changes nothing.
it.each([
  { active: 0, removed: 'a', left: ['b', 'c'], index: 0 },
  { active: 2, removed: 'b', left: ['a', 'c'], index: 1 },
  { active: 0, removed: 'c', left: ['a', 'b'], index: 0 },
  { active: 1, removed: 'x', left: ['a', 'b', 'c'], index: 1 },
])('keeps a tab open when $removed goes', ({ active, removed, left, index }) => {
  const group = { children: ['a', 'b', 'c'], loaded: [true, true, true], activeIndex: active, distance: 0 }
  expect(removeChild(group, removed)).toMatchObject({ children: left, activeIndex: index })
})

it('gives the community back, with its place, to whom the chats are taken from', () => {
  const group = { children: ['Home_Page', 'Message'], loaded: [true, true], activeIndex: 1, distance: 0 }
  // `Message` is looked up as `Inspired`, so its loaded flag and the open index move from place 1
  // to place 2. `Studio` was not in the group and starts as not loaded.
  expect(restoreChildren(group, ['Home_Page', 'Studio', 'Inspired'])).toMatchObject({
    children: ['Home_Page', 'Studio', 'Inspired'],
    loaded: [true, false, true],
    activeIndex: 2,
  })
})
