/*
 * Joins each screen's facts with the phone's view of it, and builds its loader and wrapped
 * component when the id is first asked for. `findScreen` keeps the result in a map that lasts as
 * long as the module.
 */
import type { ComponentType } from 'react'
import type { PopupId } from '#/foundation/popupIds'
import type { ScreenId } from '#/navigation/ScreenParams'
import type { ScreenRow } from '#/navigation/screenRow'
import type { PhoneView } from '#/phone-kit/PhoneViews'
import { PHONE_VIEWS } from '#/start/phoneViews'
import { SCREEN_ROWS } from '#/start/screenRows'
import { createScreenLoader, type ScreenLoader } from '#/ui-kit/lazy/createScreenLoader'
import type { PopupViewProps } from './containers/PopupEntryView'
import { wrapScreen } from './containers/wrapScreen'

const loadNotBuilt = () => import('#/start/NotBuiltPage').then(m => m.NotBuiltPage)

interface RegisteredScreen {
  loader: ScreenLoader
  Component: ComponentType<PopupViewProps>
}

/** A screen's facts, with the phone's view. */
export const rowOf = (id: PopupId) =>
  ({ ...SCREEN_ROWS[id as ScreenId], ...PHONE_VIEWS[id as ScreenId] }) as ScreenRow

function register(id: PopupId): RegisteredScreen {
  // The cast admits ids without a view; these get the plain page in a `fullPage` container.
  const view = PHONE_VIEWS[id as ScreenId] as PhoneView | undefined
  const loader = createScreenLoader(view?.load ?? loadNotBuilt)
  return { loader, Component: wrapScreen(loader, view ?? { container: 'fullPage' }) }
}

/**
 * `wrapScreen` makes a new component type per call, and React would remount an open popup if its
 * type changed between renders.
 */
const registered = new Map<PopupId, RegisteredScreen>()

/** The screen of an id in its container. What is still to come opens a plain page that says so. */
export function findScreen(id: PopupId): RegisteredScreen {
  const screen = registered.get(id) ?? register(id)
  registered.set(id, screen)
  return screen
}
