/*
 * Joins the popup rows of the features into one table and builds from it, as the module loads, a
 * loader and a wrapped component for each popup id. Where two features name the same id, the one
 * spread later wins. Two lookups then go to other modules, one for the component and one for
 * whether a row exists.
 */
import type { ComponentType } from 'react'
import { accountPopups } from '#/features/account/popups'
import { appDetailPopups } from '#/features/app-detail/popups'
import { resultPopups } from '#/features/generation/result/popups'
import { runPopups } from '#/features/generation/run/popups'
import { sharePopups } from '#/features/generation/share/popups'
import { onboardingPopups } from '#/features/onboarding/popups'
import { socialPopups } from '#/features/social/popups'
import { supportPopups } from '#/features/support/popups'
import { viewerPopups } from '#/features/viewer/popups'
import { screenRegistry } from '#/foundation/isScreenBuilt'
import { PopupId } from '#/foundation/popupIds'
import type { PopupEntryProps } from '#/foundation/popupStackRef'
import { createScreenLoader, type ScreenLoader } from '#/mobile/navigation/containers/createScreenLoader'
import { wrapPopup } from '#/mobile/navigation/containers/wrapPopup'
import { guidePopups } from '#/mobile/navigation/guides/popups'
import type { PopupRow, PopupRows } from '#/mobile/navigation/popupRow'
import { popupViews } from '#/mobile/navigation/popupViews'

/** The rows of all features. What is missing here opens a plain page that says so. */
const ROWS: PopupRows = {
  ...guidePopups,
  ...accountPopups,
  ...appDetailPopups,
  ...runPopups,
  ...resultPopups,
  ...sharePopups,
  ...onboardingPopups,
  ...socialPopups,
  ...supportPopups,
  ...viewerPopups,
}

const NOT_BUILT: PopupRow = {
  load: () => import('./NotBuiltPage').then(m => m.NotBuiltPage),
  container: 'fullPage',
}

/**
 * A numeric enum also carries its reverse mapping: a member `A = 5` yields both 'A' and 5 here,
 * and only 5 may pass.
 */
const ALL_IDS = Object.values(PopupId).filter(id => typeof id === 'number')

interface RegisteredScreen {
  loader: ScreenLoader
  Component: ComponentType<PopupEntryProps>
}

function register(id: PopupId): [PopupId, RegisteredScreen] {
  const row = ROWS[id] ?? NOT_BUILT
  // The entry and its component share this one loader, so code preloaded through the entry is
  // there when the popup opens.
  const loader = createScreenLoader(row.load)
  return [id, { loader, Component: wrapPopup(loader, row) }]
}

/** Every popup id with its screen in its container. */
export const POPUP_REGISTRY = Object.fromEntries(ALL_IDS.map(register)) as Record<PopupId, RegisteredScreen>

popupViews.inject({ getPopupView: id => POPUP_REGISTRY[id].Component })
// Asks ROWS and not the registry, where an id with the fallback page would count as built.
screenRegistry.inject({ hasScreen: id => ROWS[id] !== undefined })
