/*
 * Shows the share sheet: a header with the shared thing, a row of target apps and a row of
 * actions. All entries get the same data object, and ShareActionItem decides whether an entry
 * appears and runs it. When the share comes from a profile, a poster card is rendered as well,
 * hidden from assistive technology, so that cardRef has a node to draw.
 */
import { useEffect, useEffectEvent, useRef } from 'react'
import { useIsMyself } from '#/account/useUserStore'
import { chooseAudience } from '#/domain/apps/chooseAudience'
import { isPrivateApp } from '#/domain/apps/model/appAudience'
import type { ShareDetail } from '#/domain/share/shareRecords'
import { PosterCard } from '#/features/share/poster/PosterCard'
import { i18n } from '#/foundation/i18n/i18n'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { NO_AVATAR, resolveAvatarUrl } from '#/ui-kit/media/resolveAvatarUrl'
import styles from './Share2AppPopup.module.css'
import { ShareActionItem } from './ShareActionItem'
import type { ShareEntry } from './ShareEntry'
import { reportSheetShown } from './shareEvents'
import { sharePlatforms } from './sharePlatforms'
import { sheetActions, sheetManageActions } from './sheetActions'

const THUMB_WIDTH = '200'

/**
 * Names the popup to close, so the header and the permission entry share one way out.
 */
const close = () => popStack(PopupId.Share2AppPopup)

const permissionEntry: ShareEntry = {
  type: 'permission',
  getLabel: () => i18n.get('AppDetail_Permissions'),
  icon: 'base-eye',
  // Passes close on to chooseAudience and does not call it here. Without an app there is nothing
  // to choose.
  run: ({ appData, visibility }) => {
    if (appData) chooseAudience({ id: appData.id, visibility }, close)
  },
}

/** Where something can be sent, and what else can be done with it. */
export function Share2AppPopup(detail: ShareDetail) {
  const cardRef = useRef<HTMLDivElement>(null)
  const isOwn = useIsMyself(detail.userId)
  // The effect event reads the current detail, so the effect can have an empty dependency list and
  // report on mount, not again on each change of detail.
  const reportShown = useEffectEvent(() => reportSheetShown(detail))
  useEffect(() => reportShown(), [])

  // Visibility is compared with undefined, so a falsy value still counts as known. The entry also
  // needs its screen to be built and, below, the user to own the thing.
  const hasPermission =
    detail.appData && detail.visibility !== undefined && isScreenBuilt(PopupId.RemixFilterPermissionPopup)
  // Stays undefined without appData, so the row of target apps disappears for private apps alone.
  const isPrivate = detail.appData && isPrivateApp(detail)
  // Taken by position: report must come first in sheetManageActions and remove second. The
  // permission entry goes between them.
  const [report, remove] = sheetManageActions
  const actions = [...sheetActions, report, ...(hasPermission && isOwn ? [permissionEntry] : []), remove]
  const data = { ...detail, inPoster: false, cardRef }

  return (
    <div className={styles.sheet}>
      <div className={styles.header}>
        <SheetHeader title={<SharedThing detail={detail} />} onClose={close} />
      </div>
      {!isPrivate && (
        <div className={styles.row}>
          {sharePlatforms.map(entry => (
            <ShareActionItem key={entry.type} entry={entry} data={data} />
          ))}
        </div>
      )}
      <div className={styles.row}>
        {actions.map(entry => (
          <ShareActionItem key={entry.type} entry={entry} data={data} />
        ))}
      </div>
      {detail.shareOrigin === 'profile' && (
        <div className={styles.unseen} aria-hidden>
          <PosterCard ref={cardRef} detail={detail} />
        </div>
      )}
    </div>
  )
}

/** What is shared, at a glance. */
function SharedThing({ detail }: { detail: ShareDetail }) {
  const picture = pictureOf(detail)
  // The app's own name wins, then the name of the app behind the result, then the detail's name.
  const name = detail.appData?.name ?? detail.result?.appInfo?.name ?? detail.name
  return (
    <span className={styles.thing}>
      {picture && <img src={cdnImageUrl(picture, { resize: THUMB_WIDTH })} alt="" className={styles.thumb} />}
      <span className={styles.words}>
        {i18n.get('Business_Share_Action')}
        {name && <bdi className={styles.name}>{name}</bdi>}
      </span>
    </span>
  )
}

/** Of a film its still. */
function pictureOf({ imageSrc = '', result, appData, avatarUrl }: ShareDetail): string | undefined {
  // An img element needs a still for a video. With || an empty stillUrl also falls through to the
  // cover of the app's first sample.
  if (isVideoFileName(imageSrc)) return result?.stillUrl || appData?.samples[0]?.coverImage
  return imageSrc || (avatarUrl === NO_AVATAR ? undefined : resolveAvatarUrl(avatarUrl))
}
