import { contentEvents } from '#/foundation/events/contentEvents'
import { PageKey } from '#/foundation/pageKeys'
import { platform } from '#/foundation/platform/platform'
import { type StatusBarTextColor, showStatusBarText } from '#/foundation/platform/showStatusBarText'
import type { PopupId } from '#/foundation/popupIds'
import { PHONE_VIEWS } from '#/start/phoneViews'

/** A tab page's name, or the id of a popup. */
type Screen = PopupId | string

const TAB_PAGES: Screen[] = Object.values(PageKey)

function colorOf(screen?: Screen): StatusBarTextColor | undefined {
  if (typeof screen !== 'number') return screen && TAB_PAGES.includes(screen) ? 'dark' : undefined
  const view = PHONE_VIEWS[screen as keyof typeof PHONE_VIEWS]
  // Pages are paper unless they say otherwise.
  const isPage = view?.container === 'fullPage' || view?.container === 'zoomPage'
  return view?.statusBar ?? (isPage ? 'dark' : undefined)
}

let colored: Screen | undefined

/** Keeps the text of the phone's status bar readable on what lies under it: the screens' views say how. */
export const topTextColorManager = {
  /** The open tab page, then the open popups. */
  stack: [''] as Screen[],

  setColor(): void {
    // A screen without a colour of its own keeps that of the one below it.
    const screen = topTextColorManager.stack.findLast(colorOf)
    // It may have changed its colour since, as it was scrolled.
    if (screen === colored) return
    colored = screen
    const color = colorOf(screen)
    if (color) showStatusBarText(color)
  },

  /** For a page that was entered by its address: no popup tells of it. */
  enter: (screen: PopupId): void => changeStack([...topTextColorManager.stack, screen]),
}

/** The same kind of screen may be open more than once. */
function withoutLast(stack: Screen[], type: Screen): Screen[] {
  const last = stack.lastIndexOf(type)
  return stack.filter((_, index) => index !== last)
}

function changeStack(stack: Screen[]): void {
  topTextColorManager.stack = stack
  topTextColorManager.setColor()
}

if (platform.isInApp) {
  contentEvents.on('pageSwitched', ({ page }) => changeStack([page, ...topTextColorManager.stack.slice(1)]))
  contentEvents.on('popupOpened', ({ type }) => changeStack([...topTextColorManager.stack, type]))
  contentEvents.on('popupClosed', ({ type, key }) =>
    changeStack(
      key === 'clear_all'
        ? topTextColorManager.stack.slice(0, 1)
        : withoutLast(topTextColorManager.stack, type),
    ),
  )
}
