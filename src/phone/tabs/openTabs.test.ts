// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { PageGroup } from '#/foundation/pageKeys'
import { findActivePage } from '#/phone-kit/tabs/pageTree'
import { usePageTreeStore } from '#/phone-kit/tabs/usePageTreeStore'
import { openTabs } from './openTabs'

const activePage = () => findActivePage(usePageTreeStore.getState().groups, PageGroup.Home)

it('opens tab after tab, as far as the path leads', () => {
  openTabs('Home$Profile$Profile_Liked', null)
  expect(activePage()).toBe('Profile_Liked_App_Page')
  // Nowhere is no child of Home, so openTabs returns before it sets anything and the page of the
  // first call stays.
  openTabs('Home$Nowhere$Draft_Page', null)
  expect(activePage()).toBe('Profile_Liked_App_Page')
  // Discover is opened before Nowhere fails, and its own active child is then the page.
  openTabs('Home$Discover$Nowhere', null)
  expect(activePage()).toBe('Explore_Page')
})

it('leaves the label in the address for a feed that has not loaded yet', () => {
  // The target contains Explore, which makes the label type app, the one type that rewrites the
  // address.
  openTabs('Home$Discover$Explore_Page', '12')
  expect(window.location.search).toBe('?labelId=12')
})
