/*
 * Shows a person's published apps, with chips for the owner to switch between the public and the
 * private ones. The choice lives in the store, where the tab table reads it too, and each
 * visibility has an AppPane over its own list. A pane loads its first page when it mounts and
 * further ones as the feed asks, but those only while it is the one in view.
 */
import { useEffect, useState } from 'react'
import { FeedAppCard } from '#/domain/apps/cards/FeedAppCard'
import { AppMasonryFeed } from '#/domain/apps/lists/AppMasonryFeed'
import { ANYONE, ONLY_ME } from '#/domain/apps/model/appAudience'
import { invitesCreators } from '#/domain/apps/remix/invitesCreators'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'
import { Chip } from '#/ui-kit/controls/Chip'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import type { Visibility } from '../store/PersonalState'
import { appListOf } from '../store/publishedApps'
import { usePersonalStore } from '../store/usePersonalStore'
import styles from './choiceBar.module.css'
import type { ProfileTabViewProps } from './ProfileTabViewProps'

/** The apps that the person has published. Only the owner also sees the private ones. */
export function ProfileAppsTab(props: ProfileTabViewProps) {
  const isVisitor = usePersonalStore(state => state.initInfo.isVisitor)
  const { currentVisibility: visibility, setVisibility } = usePersonalStore(state => state.postApp)
  // Starts true when the store still holds the private choice from before this tab was mounted.
  // Otherwise the private pane, and with it the request for private apps, waits for the first
  // click.
  const [hasPrivatePane, setHasPrivatePane] = useState(visibility === ONLY_ME)
  const { isOpen, scrollRef } = props

  function choose(next: Visibility) {
    // This is never set back to false: going back to the public apps only hides the private pane,
    // which keeps its state.
    if (next === ONLY_ME) setHasPrivatePane(true)
    setVisibility(next)
  }

  // Both panes share the profile's scroller, and switching between them need not move it, so the
  // feed would get no scroll event of its own.
  useEffect(() => {
    // A list that was hidden does not know yet what can be seen of it.
    scrollRef.current?.dispatchEvent(new Event('scroll'))
  }, [visibility])

  return (
    <>
      {!isVisitor && (
        <div className={styles.bar}>
          <Chip selected={visibility === ANYONE} onClick={() => choose(ANYONE)}>
            {i18n.get('Remix_Publish_Permissions1')}
          </Chip>
          <Chip selected={visibility === ONLY_ME} onClick={() => choose(ONLY_ME)}>
            {i18n.get('Remix_Publish_Permissions2')}
            <SvgIcon icon="base-lock" size={12} />
          </Chip>
        </div>
      )}
      <div hidden={visibility !== ANYONE}>
        <AppPane {...props} isOpen={isOpen && visibility === ANYONE} visibility={ANYONE} />
      </div>
      {hasPrivatePane && (
        <div hidden={visibility !== ONLY_ME}>
          <AppPane {...props} isOpen={isOpen && visibility === ONLY_ME} visibility={ONLY_ME} />
        </div>
      )}
    </>
  )
}

/**
 * Draws the list of one visibility. The pane names its visibility in each load, because getPostApp
 * would otherwise take the public list.
 */
function AppPane({ isOpen, scrollRef, visibility }: ProfileTabViewProps & { visibility: Visibility }) {
  const postApp = usePersonalStore(state => state.postApp)
  const { currentUserInfo: owner, isVisitor } = usePersonalStore(state => state.initInfo)
  const list = appListOf(postApp, visibility)
  // Until the owner's record has come, these hold their defaults, and the cards get no userInfo
  // without a userId.
  const { userId = '', userName = '', userImage = '' } = owner
  const load = () => void postApp.getPostApp(false, visibility)

  // Runs once for each mount. The store can outlive the pane, and a list that already has items is
  // shown as it is instead of getting another page.
  useEffect(() => {
    if (list.items.length === 0) load()
  }, [])

  return (
    <AppMasonryFeed
      data={list.items}
      page={list}
      isLoading={list.isLoading}
      isFailed={list.isFailed}
      loadMore={() => isOpen && load()}
      scrollRef={scrollRef}
      renderCard={card => (
        <FeedAppCard
          {...card}
          userInfo={userId ? { userId, userName, userImage } : undefined}
          isVisitor={isVisitor}
        />
      )}
      origin="profile"
      Empty={<NoApps canMakeOne={!isVisitor} />}
    />
  )
}

/** Who looks for their apps before there are any wants to know where the first one comes from. */
function NoApps({ canMakeOne }: { canMakeOne: boolean }) {
  // The button needs all three: the owner is looking, creators are invited, and the screen it
  // opens exists. Otherwise the empty view shows just the larger picture.
  const isOffered = canMakeOne && invitesCreators() && isScreenBuilt(PopupId.CreatorCenter)
  return (
    <ErrorView
      type={ErrorViewType.Profile_Creator_Empty}
      imageSize={isOffered ? 'default' : 'large'}
      propButtonText={isOffered ? i18n.get('Creator_Onboarding_Popup_Title1') : undefined}
      propAction={() => openStack(PopupId.CreatorCenter)}
    />
  )
}
