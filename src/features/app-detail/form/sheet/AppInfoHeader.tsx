/*
 * Draws the top of a run sheet: the app's name, a link to its details, a close button, and a line
 * with the author and the run count. The name and the link share one handler, which passes through
 * the login check and then trades the sheet for the app's page. In form-only mode a bare spacer
 * replaces all of this, the close button included.
 */
import { requireLogin } from '#/account/requireLogin'
import { openAuthorProfile } from '#/domain/people/openAuthorProfile'
import type { Publication } from '#/foundation/api/records/apps'
import { i18n } from '#/foundation/i18n/i18n'
import { runCountLabel } from '#/foundation/i18n/runCountLabel'
import { PopupId } from '#/foundation/popupIds'
import { openStack, popStack } from '#/navigation/popupStack'
import { formatCompactNumber } from '#/ui-kit/controls/formatCompactNumber'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import { useImagePreviewStore } from '#/ui-kit/media/useImagePreviewStore'
import styles from './AppInfoHeader.module.css'

const AVATAR_PX = 20

interface AppInfoHeaderProps {
  data: Publication
  onClose: () => void
  /** Keeps only the space at the top. */
  onlyFormShow?: boolean
  /** The app's film fills the screen below: there is nothing more to see. */
  isVideoFullscreen?: boolean
}

/** Which app one is about to run. Leads to its page and its author. */
export function AppInfoHeader({
  data,
  onClose,
  onlyFormShow = false,
  isVideoFullscreen = false,
}: AppInfoHeaderProps) {
  // No hook is called in this component, so returning early upsets no hook order; a hook added
  // later has to go above this line.
  if (onlyFormShow) return <div className={styles.space} />

  // The user can be absent, and a skeleton then stands in for both author and run count. A missing
  // useTotal is shown as 0.
  const { user, useTotal } = data

  function openPage() {
    // An empty short id falls back to the publication's id too, because || is used and not ??.
    const pubId = data.resource.shortId || data.id
    // Outside the login callback, so the preview is reset even when the user does not go on to log
    // in.
    useImagePreviewStore.getState().reset()
    requireLogin('create_click', () => {
      // Not awaited: the page is opened right after the pop is requested, and gets the record at
      // hand as preloadData.
      void popStack(PopupId.AppDetail)
      openStack(PopupId.AppDetailPage, { pubId, preloadData: data })
    })
  }

  return (
    <header className={styles.header}>
      <div className={styles.row}>
        <h2 className={styles.title}>
          <button type="button" dir="auto" onClick={openPage}>
            {data.name}
          </button>
        </h2>
        {!isVideoFullscreen && (
          <button type="button" className={styles.details} onClick={openPage}>
            {i18n.get('Business_ComfrimPublishSeeDetails_Link')}
            <SvgIcon icon="base-arrowRight" size={16} />
          </button>
        )}
        <button
          type="button"
          className={styles.close}
          aria-label={i18n.get('Common_Close_Action')}
          onClick={onClose}
        >
          <SvgIcon icon="base-close" size={24} />
        </button>
      </div>
      {user ? (
        <div className={styles.facts}>
          <button type="button" className={styles.author} onClick={() => openAuthorProfile(user, 'app')}>
            <UserAvatar
              size={AVATAR_PX}
              imageSrc={user.userImage}
              name={user.userName}
              userId={user.userId}
            />
            <bdi>{user.userName}</bdi>
          </button>
          <span>{runCountLabel(formatCompactNumber(Number(useTotal ?? 0)))}</span>
        </div>
      ) : (
        <Skeleton width="50%" />
      )}
    </header>
  )
}
