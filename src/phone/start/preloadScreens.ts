import { brandResources } from '#/foundation/config/brandResources'
import { PageGroup } from '#/foundation/pageKeys'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { PopupId } from '#/foundation/popupIds'
import { wait } from '#/foundation/util/wait'
import { popupContainers } from '#/phone/containers/wrapScreen'
import { usePageTreeStore } from '#/phone-kit/tabs/usePageTreeStore'
import { whenIdle } from '#/ui-kit/hooks/whenIdle'
import type { ScreenLoader } from '#/ui-kit/lazy/createScreenLoader'
import { findScreen } from '../screenRegistry'
import { chatTab, discoverPage, ownProfile, studioTab } from '../tabs/mainTabs'

/** Where people go next. */
const LIKELY_SCREENS = [
  PopupId.AppResult,
  PopupId.AppDetail,
  PopupId.LoginPopup,
  PopupId.TaskView,
  PopupId.SearchWrapper,
  PopupId.PersonalPopup,
  PopupId.PostEditor,
  PopupId.PublishPrivacy,
  PopupId.PostDetail,
  PopupId.TopicDetail,
  PopupId.Share2AppPopup,
  PopupId.ImageViewer,
  PopupId.PersonalSettingPopup,
  PopupId.MessageList,
  PopupId.FollowPopup,
  // Small sheets: without their content they would rise too high and then shrink.
  PopupId.AppAction,
  PopupId.ReportContentPopup,
  PopupId.DownloadPopup,
  PopupId.CommentFactsView,
  PopupId.CommentEditor,
  PopupId.CommentActionSheet,
  PopupId.CommentImageSelector,
  PopupId.SubscriptionHalfScreenPopupSVIP,
  PopupId.AppPurchasePageSVIP,
  // Dark ones: before their content comes, they would flash white.
  PopupId.AtomicIntroduce,
  PopupId.OnceStepImageEditor,
  PopupId.EmojiAppResult,
]
const QUIET_MS = 2000
const LOOK_MS = 300

const isInView = (element: Element) => {
  const { top, bottom, left, right } = element.getBoundingClientRect()
  return (
    bottom > Math.max(0, top) &&
    top < window.innerHeight &&
    right > Math.max(0, left) &&
    left < window.innerWidth
  )
}

/** Pictures, and the grey shapes in the place of what is still to come. */
function isViewComplete(): boolean {
  const awaited = document.querySelectorAll('img, [aria-busy="true"]')
  return ![...awaited].some(element => !(element as HTMLImageElement).complete && isInView(element))
}

/** Without a connection every file would be asked for again and again, in vain. */
async function fetchAhead({ preload }: ScreenLoader): Promise<void> {
  if (!navigator.onLine)
    await new Promise(resolve => window.addEventListener('online', resolve, { once: true }))
  await preload()
}

/** Fetches the likely next screens while nothing else is going on, so that they open at once. */
export async function preloadScreens(): Promise<void> {
  const { connection } = navigator as { connection?: { saveData?: boolean } }
  if (connection?.saveData) return
  await firstScreenShown()
  while (!isViewComplete()) await wait(LOOK_MS)
  await popupContainers.preload()
  // Stands where a screen can't be fetched, when it is too late to fetch a picture.
  new Image().src = brandResources.image.Pemby_Network_Error
  // Everything on the first screen leads to an app.
  await fetchAhead(findScreen(PopupId.AppDetailPage).loader)
  await fetchAhead(discoverPage)
  await new Promise<void>(resolve => whenIdle(resolve, QUIET_MS))
  await fetchAhead(studioTab)
  await fetchAhead(ownProfile)
  if (usePageTreeStore.getState().groups[PageGroup.Home]?.children.includes(PageGroup.Message)) {
    await fetchAhead(chatTab)
    await fetchAhead(findScreen(PopupId.ChatbotDetailPopup).loader)
  }
  for (const id of LIKELY_SCREENS) await fetchAhead(findScreen(id).loader)
}
