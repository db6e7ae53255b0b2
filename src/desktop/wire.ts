/*
 * Hands the layout its row and loader lookups, popup times and way home, and gives barUser an
 * import that runs only once its load is called.
 */
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { wireLayout } from '#/start/wireLayout'
import { barUser } from '#/wide-kit/BarUser'
import { loaderOf, rowOf } from './screenViews'

/** The drawers' styles are done by then. */
const TIMES = { enter: 400, exit: 300 }

wireLayout({
  rowOf,
  preload: id => loaderOf(id).preload(),
  times: () => TIMES,
  openHome: (_, labelId) => openStack(PopupId.HomePage, { labelId: labelId ?? undefined }),
})

barUser.fill({ load: async () => (await import('./OwnBarUser')).OwnBarUser })
