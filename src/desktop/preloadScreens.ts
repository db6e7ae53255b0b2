import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { PopupId } from '#/foundation/popupIds'
import { whenIdle } from '#/ui-kit/hooks/whenIdle'
import { preloadDrawerFrame } from './preloadDrawerFrame'
import { loaderOf } from './screenViews'

/** Where people go next. */
const LIKELY_SCREENS = [
  PopupId.AppDetailPage,
  PopupId.LoginPopup,
  PopupId.PersonalPopup,
  PopupId.PostDetail,
  PopupId.SearchWrapper,
]
const QUIET_MS = 2000

/** Fetches the likely next screens while nothing else is going on, so that they open at once. */
export async function preloadScreens(): Promise<void> {
  const { connection } = navigator as { connection?: { saveData?: boolean } }
  if (connection?.saveData) return
  await firstScreenShown()
  // Whatever opens first lies in it.
  await Promise.all([preloadDrawerFrame().catch(() => {}), import('./drawOutlines').catch(() => {})])
  for (const id of LIKELY_SCREENS) {
    await new Promise<void>(resolve => whenIdle(resolve, QUIET_MS))
    await loaderOf(id).preload()
  }
}
