/*
 * Builds the head of an app's page: the way back, the author, a follow button, and at the end the
 * buttons for more actions, sharing and tasks. The session's loading flag holds back the first two
 * of those end buttons, while the task button is there from the start. Each optional button rests
 * on what a hook or the platform reports, so the header decides only what to show and leaves the
 * work to the handlers it is given.
 */
import { useIsMyself } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import { useApp } from '#/domain/apps/liveApps'
import { AuthorLink } from '#/domain/people/AuthorLink'
import { TaskEntranceButton } from '#/domain/runs/entrance/TaskEntranceButton'
import { useSessionStore } from '#/domain/runs/session/useAppSession'
import { useAppShare } from '#/domain/share/useAppShare'
import type { Publication } from '#/foundation/api/records/apps'
import { i18n } from '#/foundation/i18n/i18n'
import { MarkerClass } from '#/foundation/markers'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import styles from './AppDetailHeader.module.css'
import { useFollowCreator } from './useFollowCreator'

interface AppDetailHeaderProps {
  appDetail: Publication
  goBack: () => void
  /** Lies in white over the picture below it. */
  isOnPicture?: boolean
}

export function AppDetailHeader({ appDetail, goBack, isOnPicture = false }: AppDetailHeaderProps) {
  const { user } = appDetail
  // While the session loads, neither the more button nor the share button is drawn, so neither can
  // act on an app that is still being fetched.
  const isLoading = useSessionStore(state => state.isLoading)
  const { isShareable, isSharing, share } = useAppShare(appDetail)
  // Either a handler or nothing: the follow button exists just as long as the hook returns one.
  const followCreator = useFollowCreator(appDetail)

  return (
    <Header
      onBack={goBack}
      className={classNames(
        styles.header,
        isOnPicture && MarkerClass.appDetailHeader,
        isOnPicture && styles.onPicture,
      )}
      end={
        <>
          {platform.isInApp && !isLoading && <MoreButton appDetail={appDetail} />}
          {isShareable && !isLoading && (
            <HeaderButton
              icon="base-share"
              aria-label={i18n.get('Business_Share_Action')}
              aria-busy={isSharing}
              onClick={share}
            />
          )}
          <TaskEntranceButton
            themeColor={isOnPicture ? 'dark' : 'light'}
            color={isOnPicture ? 'var(--white)' : undefined}
          />
        </>
      }
    >
      {user && <AuthorLink user={user} tab="app" />}
      {followCreator && (
        <Button
          type={isOnPicture ? 'dark_secondary' : 'secondary'}
          size="mini"
          className={styles.follow}
          onClick={followCreator}
        >
          {i18n.get('Discover_Follow_Tab')}
        </Button>
      )}
    </Header>
  )
}

function MoreButton({ appDetail }: { appDetail: Publication }) {
  // Read through useApp and not from the prop, so the button is judged by what that hook returns.
  // The popup still receives the prop itself.
  const { user, existsFeedback } = useApp(appDetail)
  // Asked before the early return below, because hooks must run in the same order at each render.
  // An owner keeps the button even when existsFeedback is set.
  const isOwn = useIsMyself(user?.userId)
  // Whoever has reported somebody else's app would find nothing there.
  if (!isScreenBuilt(PopupId.AppAction) || (existsFeedback && !isOwn)) return null

  function openMore() {
    // Both ids belong to the resource inside the publication, not to the publication, whose own id
    // is a different field.
    const { id, shortId } = appDetail.resource
    tracker.action.filter_more_click({ short_id: shortId, app_id: id })
    openStack(PopupId.AppAction, { appDetail })
  }

  return <HeaderButton icon="base-more" aria-label={i18n.get('Business_More_Action')} onClick={openMore} />
}
