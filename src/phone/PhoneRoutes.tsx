import { type ReactElement, useEffect, useState } from 'react'
import { type RouteObject, useLocation, useParams, useRoutes } from 'react-router'
import { useInviteLink } from '#/account/useInviteLink'
import { useUserStore } from '#/account/useUserStore'
import { InstallBanner } from '#/domain/install/InstallBanner'
import { isTabOpen, parseProfileAddress } from '#/features/social/profile/model/profileAddress'
import { isUrlKey } from '#/foundation/i18n/locales'
import { PopupId } from '#/foundation/popupIds'
import { loadPage } from '#/navigation/history/historySync'
import type { ScreenId } from '#/navigation/ScreenParams'
import { readQuery } from '#/navigation/screens'
import { topTextColorManager } from '#/phone/topTextColorManager'
import { SCREEN_ROWS } from '#/start/screenRows'
import { PageSkeleton } from '#/ui-kit/feedback/PageSkeleton'
import { ScreenName } from '#/ui-kit/feedback/ScreenName'
import { SuspenseFallback } from '#/ui-kit/feedback/SuspenseFallback'
import { LazyScreen } from '#/ui-kit/lazy/LazyScreen'
import { findScreen } from './screenRegistry'
import { MainTabPage } from './tabs/MainTabPage'

/** Shows the tab pages. They write their own address once they are open. */
const MAIN_TAB_PATHS = [
  'post',
  'tag',
  'follow',
  'like',
  'user',
  'remix',
  'isInternal',
  'home',
  'explore',
  'studio',
  'chat-message',
  'app',
  'task',
]

const goHome = () => void loadPage('/')
const WAITING = <SuspenseFallback onBack={goHome} />
const mainTabPage = <MainTabPage />
/** What links lead to has its outline here, ready before its code. */
const OUTLINES: Partial<Record<ScreenId, ReactElement>> = {
  [PopupId.AppDetailPage]: <PageSkeleton page="app" onBack={goHome} />,
  [PopupId.PersonalPopup]: <PageSkeleton page="person" onBack={goHome} />,
  [PopupId.PicturePage]: <PageSkeleton page="picture" onBack={goHome} />,
}

/** Shared pages lead into the app. The invitation stands above what the page itself has at its lower edge. */
const BANNER_LIFTS: Partial<Record<ScreenId, number>> = {
  [PopupId.TopicDetail]: 105,
  [PopupId.PostDetail]: 68,
  [PopupId.PersonalPopup]: 60,
}

/** A screen that the address names, with the parameters that stand there. */
function EnteredScreen({ id }: { id: ScreenId }) {
  const { loader } = findScreen(id)
  useEffect(() => topTextColorManager.enter(id), [id])
  const params = { ...useParams(), ...readQuery(id, useLocation().search) }
  const lift = BANNER_LIFTS[id]
  return (
    <>
      <LazyScreen loader={loader} screenProps={params} fallback={OUTLINES[id] ?? WAITING}>
        <ScreenName />
      </LazyScreen>
      {lift && <InstallBanner lift={lift} />}
    </>
  )
}

function namesOwnProfile(path: string): boolean {
  const { userId, tab = '' } = parseProfileAddress(path) ?? {}
  return useUserStore.getState().getIsMyself(userId) && isTabOpen(tab, false)
}

/** One's own profile is a tab of the main page. */
function EnteredProfile() {
  const { pathname } = useLocation()
  const [isOwn] = useState(() => namesOwnProfile(pathname))
  return isOwn ? mainTabPage : <EnteredScreen id={PopupId.PersonalPopup} />
}

const ENTERED_SCREENS = (Object.keys(SCREEN_ROWS).map(Number) as ScreenId[]).filter(
  id => SCREEN_ROWS[id]?.path && !SCREEN_ROWS[id].isWideOnly,
)
const routeTo = (id: ScreenId): RouteObject => ({
  path: SCREEN_ROWS[id]?.path,
  element: id === PopupId.PersonalPopup ? <EnteredProfile /> : <EnteredScreen id={id} />,
})

const ROUTES_WITHOUT_LANGUAGE: RouteObject[] = [
  { index: true, element: mainTabPage },
  { path: '*', element: mainTabPage },
  ...MAIN_TAB_PATHS.map(path => ({ path, element: mainTabPage })),
  ...ENTERED_SCREENS.map(routeTo),
]
/** A screen that has no other language leads home in them: its address would be taken for that of an app. */
const ROUTES: RouteObject[] = ROUTES_WITHOUT_LANGUAGE.map(route => {
  const isMissing = ENTERED_SCREENS.some(
    id => SCREEN_ROWS[id]?.isInOneLanguage && SCREEN_ROWS[id].path === route.path,
  )
  return isMissing ? { ...route, element: mainTabPage } : route
})

/**
 * Shows what the address named when the page was loaded. From then on screens open on the popup stack, which
 * changes the address without the router.
 */
export function PhoneRoutes() {
  useInviteLink()
  const location = useLocation()
  const [, key, ...rest] = location.pathname.split('/')
  const hasLanguage = isUrlKey(key)
  return useRoutes(
    hasLanguage ? ROUTES : ROUTES_WITHOUT_LANGUAGE,
    hasLanguage ? { ...location, pathname: `/${rest.join('/')}` } : location,
  )
}
