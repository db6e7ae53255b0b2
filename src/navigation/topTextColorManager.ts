import { contentEvents } from '#/foundation/events/contentEvents'
import { PageKey } from '#/foundation/pageKeys'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'
import type { PopupId } from '#/foundation/popupIds'
import { screens } from './screens'

export enum StatusBarTextColor {
  NoChange = 'noChange',
  Light = 'light',
  Dark = 'dark',
}

type Screen = PopupId | string

const TAB_PAGES: Screen[] = Object.values(PageKey)

function colorOf(screen: Screen | undefined): StatusBarTextColor {
  if (typeof screen !== 'number') {
    return screen && TAB_PAGES.includes(screen) ? StatusBarTextColor.Dark : StatusBarTextColor.NoChange
  }
  const row = screens.rowOf(screen)
  // Pages are paper unless they say otherwise.
  const isPage = row?.load && (row.container === 'fullPage' || row.container === 'zoomPage')
  if (!row?.statusBar && !isPage) return StatusBarTextColor.NoChange
  return row.statusBar === 'light' ? StatusBarTextColor.Light : StatusBarTextColor.Dark
}

/** A screen without a colour of its own keeps that of the one below it. */
const findColored = (stack: Screen[]) =>
  stack.findLast(screen => screen === PageKey.Studio || colorOf(screen) !== StatusBarTextColor.NoChange)

let colored: Screen | undefined

/**
 * Keeps the text of the phone's status bar readable on what lies under it: the rows of the screens say how. Screens that
 * know better write into `stack` or `currentColor` themselves.
 */
export const topTextColorManager = {
  /** The open tab page, then the open popups. */
  stack: [''] as Screen[],
  /** What the host was told last. */
  currentColor: undefined as StatusBarTextColor | undefined,

  setColor(): void {
    if (!platform.isInApp) return
    const screen = findColored(topTextColorManager.stack)
    if (screen === colored) return
    colored = screen
    if (screen === PageKey.Studio) {
      // Without an argument the host takes its own colour.
      const resetHostColor = hostBridge.setStatusBarTextColor as (() => void) | undefined
      topTextColorManager.currentColor = StatusBarTextColor.NoChange
      resetHostColor?.()
      return
    }
    topTextColorManager.show(colorOf(screen))
  },

  /** For a screen whose top changes while it scrolls. */
  show(color: StatusBarTextColor): void {
    if (!platform.isInApp) return
    if (color === StatusBarTextColor.NoChange || color === topTextColorManager.currentColor) return
    topTextColorManager.currentColor = color
    hostBridge.setStatusBarTextColor?.(color === StatusBarTextColor.Dark)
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
