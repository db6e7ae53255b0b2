/*
 * Merges the features' rows into one table and, as the module loads, turns every numeric popup id
 * into a loader and a wrapped component. The two `inject` calls at the end hand lookups to
 * `popupViews` and `screenRegistry`, so this module has to run before they can answer from it.
 * Where two features define the same id, the later spread wins.
 */
import type { ComponentType } from 'react'
import { accountPopups } from '#/features/account/popups'
import { appDetailPopups } from '#/features/app-detail/popups'
import { runPopups } from '#/features/generation/popups'
import { resultPopups } from '#/features/generation/result/popups'
import { guidePopups } from '#/features/guides/popups'
import { onboardingPopups } from '#/features/onboarding/popups'
import { sharePopups } from '#/features/share/popups'
import { socialPopups } from '#/features/social/popups'
import { supportPopups } from '#/features/support/popups'
import { viewerPopups } from '#/features/viewer/popups'
import { screenRegistry } from '#/foundation/isScreenBuilt'
import { PopupId } from '#/foundation/popupIds'
import type { PopupEntryProps } from '#/foundation/popupStackRef'
import type { PopupRow, PopupRows } from '#/navigation/popupRow'
import { popupViews } from '#/navigation/popupViews'
import { wrapPopup } from '#/phone/containers/wrapPopup'
import { createScreenLoader, type ScreenLoader } from '#/ui-kit/lazy/createScreenLoader'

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
 * A numeric enum also maps its values back to names, so `Object.values` yields strings too; only
 * the numbers are ids.
 */
const ALL_IDS = Object.values(PopupId).filter(id => typeof id === 'number')

interface RegisteredScreen {
  loader: ScreenLoader
  Component: ComponentType<PopupEntryProps>
}

/**
 * The component and the registry entry share one loader. The pair is what `Object.fromEntries`
 * expects.
 */
function register(id: PopupId): [PopupId, RegisteredScreen] {
  const row = ROWS[id] ?? NOT_BUILT
  const loader = createScreenLoader(row.load)
  return [id, { loader, Component: wrapPopup(loader, row) }]
}

/** Every popup id with its screen in its container. */
export const POPUP_REGISTRY = Object.fromEntries(ALL_IDS.map(register)) as Record<PopupId, RegisteredScreen>

popupViews.inject({ getPopupView: id => POPUP_REGISTRY[id].Component })
// Asks `ROWS`, since the registry has an entry for unbuilt ids as well.
screenRegistry.inject({ hasScreen: id => ROWS[id] !== undefined })
