import { useUserStore } from '#/account/useUserStore'
import { pageChainProps } from '#/analytics/pages/pageChain'
import { type ScreenNames, screenNames } from '#/analytics/pages/screenNames'
import type { UserBrief } from '#/foundation/api/records/people'
import { PageKey } from '#/foundation/pageKeys'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { popupStackRef } from '#/foundation/popupStackRef'
import { createHandle } from '#/foundation/util/createHandle'
import { trackRecorder } from './trackRecorder'

/** The viewer that shows one picture over everything. */
export const imagePreviewReader = createHandle<{ isOpen: () => boolean }>('imagePreviewReader')

const TAB_LOCATIONS: Record<string, string> = {
  [PageKey.Like]: 'likes',
  [PageKey.Follow]: 'follow',
  [PageKey.Explore]: 'explore',
  [PageKey.Post]: 'post_list',
  [PageKey.Topic]: 'topic',
  [PageKey.Studio]: 'studio',
  [PageKey.Profile_Post]: 'profile',
  [PageKey.Profile_App]: 'profile',
  [PageKey.Profile_Liked_Post]: 'profile',
  [PageKey.Profile_Liked_App]: 'profile',
  [PageKey.Draft]: 'profile',
  [PageKey.Home_Page]: 'home',
}

const tabLocation = () => TAB_LOCATIONS[trackRecorder.source.tabPage] ?? 'none'

/** The page under all popups. */
function baseLocation(): string {
  const { basePage } = trackRecorder.source
  return basePage === 'home' ? tabLocation() : basePage
}

/** The popup directly below the topmost one with this id. */
function popupBelow(id: PopupId): PopupId | undefined {
  const stack = popupStackRef.getStack()
  return stack[stack.findLastIndex(entry => entry.id === id) - 1]?.id
}

/** How the topmost popup with such a name is called; inside a search, only the search counts. */
function pickPopupOrigin(kind: keyof ScreenNames): string | undefined {
  const stack = popupStackRef.getStack()
  const isSearch =
    trackRecorder.source.basePage === 'search_result' || stack.some(({ id }) => id === PopupId.SearchWrapper)
  if (isSearch) return screenNames.of(PopupId.SearchWrapper)[kind]
  const popup = stack.findLast(({ id }) => screenNames.of(id)[kind])
  return popup && screenNames.of(popup.id)[kind]
}

/** Where a run starts. */
export function generateLocation(): string {
  if (imagePreviewReader.isOpen()) return 'big_image'
  return pickPopupOrigin('run') ?? baseLocation()
}

/** Whether a run repeats an earlier one: its form was opened from the tasks or from a result. */
export function generateMode(): 'recreate' | 'create' {
  const below =
    popupBelow(PopupId.AppDetail) ??
    popupBelow(PopupId.OnceStepImageEditor) ??
    popupBelow(PopupId.FaceSwapGenerate)
  return below === PopupId.TaskView || below === PopupId.AppResult ? 'recreate' : 'create'
}

export function appClickOrigin(): string {
  return pickPopupOrigin('appClick') ?? baseLocation()
}

export function listOrigin(): string {
  if (!platform.isPhone) return 'none'
  return pickPopupOrigin('list') ?? baseLocation()
}

export function createPopupOrigin(): string {
  return pickPopupOrigin('create') ?? baseLocation()
}

/**
 * Where the user is, with the name that an event has for it. For events that are reported once the server has answered:
 * the user may be elsewhere by then.
 */
export const notePlace = (origin: string) => ({ origin, ...pageChainProps() })

/** Whether a result was just made, or opened from the history. */
export function resultOrigin(): 'gen_popup' | 'history' {
  return popupStackRef
    .getStack()
    .slice(-2)
    .some(({ id }) => id === PopupId.AppResult)
    ? 'gen_popup'
    : 'history'
}

const profileOrigin = (userId: string) =>
  useUserStore.getState().getIsMyself(userId) ? 'my_profile' : 'other_profile'

function desktopPostOrigin(): string {
  const { href, pathname } = window.location
  if (href.includes('user')) return profileOrigin(pathname.match(/\d+/)?.[0] ?? '')
  if (href.includes('search') || trackRecorder.getOneTime('post_origin')) return 'search_result'
  return trackRecorder.source.withShare ? 'share' : 'none'
}

/** From where the user came to a post. */
export function postEnterOrigin(): string {
  const entry = trackRecorder.getOneTime('post_enter')
  if (entry) return entry
  if (!platform.isPhone) return desktopPostOrigin()
  if (trackRecorder.source.withShare) return 'share'

  const popup = popupStackRef
    .getStack()
    .findLast(({ id }) => id === PopupId.PersonalPopup || screenNames.of(id).post)
  const name = popup && screenNames.of(popup.id).post
  if (name) return name
  const shownUser = popup?.props.user as Partial<UserBrief> | undefined
  return shownUser?.userId ? profileOrigin(shownUser.userId) : tabLocation()
}
