import { PopupId } from '#/foundation/popupIds'
import {
  changeParams,
  closeEntry,
  getOpen,
  openStack,
  type PopupStackEntry,
  usePopupStackStore,
} from '#/navigation/popupStack'
import type { PlainDrawerProps } from './PlainDrawer'
import { isPage } from './screenViews'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.PlainDrawer]: PlainDrawerProps
  }
}

interface DrawerPlace {
  /** Counted from the top, which is 1. */
  hierarchy?: number
}

/** Without `visible` the drawer stays, with other content. */
type DrawerChange = DrawerPlace & Partial<PlainDrawerProps> & { visible?: boolean }

type DrawerAction =
  | { type: 'pushStack'; payload: PlainDrawerProps }
  | { type: 'popStack'; payload?: undefined }
  | { type: 'changeStack'; payload: DrawerChange }
  | { type: 'closeStack'; payload?: DrawerPlace }

/** Over the page that shows, bottom first. */
function listDrawers(): PopupStackEntry[] {
  const open = getOpen()
  return open.slice(open.findLastIndex(({ id }) => isPage(id)) + 1)
}

const actions = {
  /** For what is no screen of its own. */
  pushStack: (drawer: PlainDrawerProps) => openStack(PopupId.PlainDrawer, drawer),
  /** Leaves the page that lies under the drawers. */
  popStack: () => actions.closeStack(),
  changeStack({ hierarchy = 1, visible, ...params }: DrawerChange): void {
    const drawer = listDrawers().at(-hierarchy)
    if (!drawer || hierarchy < 1) return
    changeParams(drawer.key, params)
    if (visible === false) closeEntry(drawer.key)
  },
  closeStack: ({ hierarchy }: DrawerPlace = {}) => actions.changeStack({ hierarchy, visible: false }),
  clearStack: () => listDrawers().forEach(({ key }) => void closeEntry(key)),
  /** One or several, in their order. */
  dispatch(action: DrawerAction | DrawerAction[]): void {
    for (const { type, payload } of [action].flat()) (actions[type] as (payload?: object) => void)(payload)
  },
}

/** The drawers over the page that shows: a view of the popup stack, which holds pages and drawers alike. */
export const drawerStackStore = {
  getState: () => ({ showStacks: listDrawers(), ...actions }),
  subscribe: usePopupStackStore.subscribe,
}
