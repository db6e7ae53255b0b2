import { PopupId } from '#/foundation/popupIds'
import { openStack, type PopupStackEntry, popStack, usePopupStackStore } from '#/navigation/popupStack'
import type { PlainDrawerProps } from './PlainDrawer'
import { isPage } from './screenViews'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.PlainDrawer]: PlainDrawerProps
  }
}

/** Bottom first; none that is on its way out. */
const drawersOf = (stack: PopupStackEntry[]) =>
  stack
    .slice(stack.findLastIndex(({ id, visible }) => visible && isPage(id)) + 1)
    .filter(({ visible }) => visible)

const close = ({ id }: PopupStackEntry) => popStack(id).catch(() => {})

const actions = {
  /** For what is no screen of its own. */
  pushStack: (drawer: PlainDrawerProps) => openStack(PopupId.PlainDrawer, drawer),
  /** Leaves the page that lies under the drawers. */
  popStack: () => drawersOf(usePopupStackStore.getState().stack).slice(-1).forEach(close),
  clearStack: () => drawersOf(usePopupStackStore.getState().stack).reverse().forEach(close),
}

/** The drawers over the page that shows: a view of the popup stack, which holds pages and drawers alike. */
export const drawerStackStore = {
  getState: () => ({ showStacks: drawersOf(usePopupStackStore.getState().stack), ...actions }),
  subscribe: usePopupStackStore.subscribe,
}
