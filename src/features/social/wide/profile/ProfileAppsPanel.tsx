/*
 * Puts the filter bar above the wall of the person's apps, both fed by the profile page's store.
 * The panel asks for the first page, and the wall asks for the next ones through the same
 * `loadApps`. If there is nothing to show, the empty view depends on who is looking and on whether
 * a keyword is set.
 */
import { useEffect } from 'react'
import { AppWall } from '#/domain/apps/lists/AppWall'
import { usePersonalStore } from '#/features/social/profile/store/usePersonalStore'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { AppFilterBar } from './AppFilterBar'
import { ProfileAppCard } from './ProfileAppCard'
import type { PanelProps } from './panels'
import { useProfilePageStore } from './useProfilePageStore'

/** The apps that the person has made. Only the owner sees those that aren't published. */
export function ProfileAppsPanel({ scrollRef }: PanelProps) {
  const list = useProfilePageStore(state => state.apps)
  const loadApps = useProfilePageStore(state => state.loadApps)

  useEffect(() => {
    // `Activity` runs this again whenever the tab comes back into sight. Apps already listed are
    // then kept and not asked for again.
    if (list.items.length === 0) void loadApps()
  }, [])

  return (
    <>
      <AppFilterBar />
      <AppWall
        data={list.items}
        page={list}
        isLoading={list.isLoading}
        isFailed={list.isFailed}
        loadMore={() => void loadApps()}
        scrollRef={scrollRef}
        origin="homepage_app"
        renderCard={card => <ProfileAppCard {...card} />}
        Empty={<NoApps />}
      />
    </>
  )
}

function NoApps() {
  const isVisitor = usePersonalStore(state => state.initInfo.isVisitor)
  const isSearch = useProfilePageStore(state => state.filter.keyword !== '')
  // Building is offered to owners who aren't searching, and only where that screen exists. An
  // owner who finds nothing for "cat" gets the search picture, large and without a button.
  const isOffered = !isVisitor && !isSearch && isScreenBuilt(PopupId.BuildEntrance)
  return (
    <ErrorView
      type={isSearch ? ErrorViewType.SEARCH_EMPTY : ErrorViewType.Profile_Creator_Empty}
      imageSize={isOffered ? 'default' : 'large'}
      propTitle={i18n.get('App_No_Found')}
      propButtonText={isOffered ? i18n.get('Build_BuildPage_Title') : undefined}
      propAction={() => openStack(PopupId.BuildEntrance)}
    />
  )
}
