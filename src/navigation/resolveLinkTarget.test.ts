// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { PageGroup } from '#/foundation/pageKeys'
import { PopupId } from '#/foundation/popupIds'
import { findActivePage } from './pageTree/pageTree'
import { usePageTreeStore } from './pageTree/usePageTreeStore'
import { usePopupStackStore } from './popupStack'
import { resolveLinkTarget } from './resolveLinkTarget'
import '#/phone/wire'

vi.hoisted(() => {
  console.debug = () => {}
})

const follow = (query: string) => resolveLinkTarget(new URLSearchParams(query))?.()
const activePage = () => findActivePage(usePageTreeStore.getState().groups, PageGroup.Home)

it('opens tab after tab, as far as the path leads', () => {
  follow('target=Home$Profile$Profile_Liked')
  expect(activePage()).toBe('Profile_Liked_App_Page')
  follow('target=Home$Nowhere$Draft_Page')
  expect(activePage()).toBe('Profile_Liked_App_Page')
  follow('target=Home$Discover$Nowhere')
  expect(activePage()).toBe('Explore_Page')
})

it('leaves the label in the address for a feed that has not loaded yet', () => {
  follow('target=Home$Discover$Explore_Page&labelId=12')
  expect(window.location.search).toBe('?labelId=12')
})

it('opens a screen at its address, whatever the id holds', () => {
  follow('target=postDetail&id=../7?a=b%23')
  const [{ id, props, url }] = usePopupStackStore.getState().stack
  expect([id, props, url]).toEqual([PopupId.PostDetail, { postId: '../7?a=b#' }, '/post/..%2F7%3Fa%3Db%23'])
})

it.each(['', 'id=7', 'target=toString', 'target=unknown', 'target=postDetail'])(
  'knows no way for "%s"',
  query => {
    expect(resolveLinkTarget(new URLSearchParams(query))).toBeUndefined()
  },
)
