/*
 * Draws the full-width card of one app in the feed of followed people: author, sample picture,
 * name, facts and a row of actions. The data passed in goes through useApp first, and the picture,
 * the counts and the handlers all work on that result. Pressing the link goes through openApp,
 * while the create button takes its own way through create. The only state kept here concerns the
 * name, which starts clamped and can be opened once.
 */
import { useLayoutEffect, useRef, useState } from 'react'
import { useTrackingParams } from '#/analytics/context/TrackingParamsProvider'
import { CardLikeIcon } from '#/domain/apps/cards/CardLikeIcon'
import { CreateButton } from '#/domain/apps/cards/CreateButton'
import { useAppCardQuickCreate } from '#/domain/apps/cards/useAppCardQuickCreate'
import { AppSampleCover } from '#/domain/apps/cover/AppSampleCover'
import { coverRatio } from '#/domain/apps/cover/coverRatio'
import { useApp } from '#/domain/apps/liveApps'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { pressAppLike } from '#/domain/apps/pressAppLike'
import { RemixEntryButton } from '#/domain/apps/remix/RemixEntryButton'
import { divertRun } from '#/domain/install/isAppOffered'
import { AuthorLink } from '#/domain/people/AuthorLink'
import { openAppComments } from '#/domain/posts/comments/openAppComments'
import { useAppShare } from '#/domain/share/useAppShare'
import { i18n } from '#/foundation/i18n/i18n'
import { runCountLabel } from '#/foundation/i18n/runCountLabel'
import { PopupId } from '#/foundation/popupIds'
import { DateTime } from '#/foundation/util/DateTime'
import { openStack } from '#/navigation/popupStack'
import { ScreenLink } from '#/navigation/ScreenLink'
import { classNames } from '#/ui-kit/classNames'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { formatCompactNumber } from '#/ui-kit/controls/formatCompactNumber'
import { VipTag } from '#/ui-kit/feedback/Tag'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './FollowAppCard.module.css'

const ICON_PX = 24
/** Letters of some languages reach a little out of their line. */
const OVERHANG_PX = 8
/**
 * Names this feed as the origin for both quick creation and the remix button, so the two report
 * the same place.
 */
const ORIGIN = 'follow'

/** An app by somebody whom the user follows, at full width: what goes in and comes out, and what can be done with it. */
export function FollowAppCard({ data }: { data: AppCardData }) {
  const app = useApp(data)
  // Undefined when the app has no samples; the picture and the corner with remix button and tag
  // are then left out together.
  const [sample] = app.samples
  const tracking = useTrackingParams()
  // The lock shows in two places below: as the tag on the picture and as the primary look of the
  // create button.
  const { isLocked, openApp } = useAppCardQuickCreate({ data: app, origin: ORIGIN })
  const { isShareable, isSharing, share } = useAppShare(app)
  const { resource, user, favoriteTotal, commentTotalNum, shareTotal, isFavored } = app

  const nameRef = useRef<HTMLHeadingElement>(null)
  // Two separate facts: whether the name overflows its clamp, and whether the user has opened it.
  // The button for more shows only while the first is true and the second is not.
  const [isNameLong, setIsNameLong] = useState(false)
  const [isNameOpen, setIsNameOpen] = useState(false)
  // Measured in a layout effect, before the browser paints, so the button does not pop in a frame
  // late. It measures again when the name changes, as another text may fit.
  useLayoutEffect(() => {
    const name = nameRef.current
    // While clamped, clientHeight is the visible part and scrollHeight the whole text. With 48 px
    // visible, a text of 54 px still counts as fitting, since 54 is not above 48 + 8, but one of
    // 72 px is long.
    if (name) setIsNameLong(name.scrollHeight > name.clientHeight + OVERHANG_PX)
  }, [app.name])

  function create() {
    // A true answer means that the run is taken elsewhere, so the detail popup must not open as
    // well.
    if (divertRun()) return
    // The tracking params are spread first, so the fields named after them win if both carry the
    // same key.
    openStack(PopupId.AppDetail, {
      ...tracking,
      data: app,
      source: 'followAppCard',
      aiRecTraceInfo: resource.aiRecTraceInfo,
    })
  }

  // The corner controls and the button for more stand beside the link, not inside it, so pressing
  // them does not also follow the link. A missing run total counts as 0, and a missing publish
  // date leaves its span out.
  return (
    <article className={styles.card} aria-label={app.name}>
      {user && <AuthorLink user={user} tab="favorite-app" />}
      <div className={styles.app}>
        <ScreenLink
          to={PopupId.AppDetailPage}
          params={{ pubId: resource.shortId }}
          className={styles.link}
          onOpen={openApp}
        >
          {sample && (
            <div className={styles.media}>
              <AppSampleCover
                image={sample}
                data={app}
                alt={app.name}
                style={{ aspectRatio: coverRatio(resource) }}
              />
            </div>
          )}
          <h2 ref={nameRef} className={classNames(styles.name, !isNameOpen && styles.clamped)}>
            <bdi>{app.name}</bdi>
          </h2>
        </ScreenLink>
        {sample && (
          <div className={styles.corner}>
            <RemixEntryButton app={app} origin={ORIGIN} isOnPicture />
            <VipTag vipTag={isLocked} size={20} />
          </div>
        )}
      </div>
      {isNameLong && !isNameOpen && (
        <button type="button" className={styles.more} onClick={() => setIsNameOpen(true)}>
          {i18n.get('Business_More_Action')}
        </button>
      )}
      <p className={styles.facts}>
        {app.publishDate && <span>{new DateTime(app.publishDate).show()}</span>}
        <span>{runCountLabel(formatCompactNumber(app.useTotal || 0, 1))}</span>
      </p>
      <div className={styles.actions}>
        <button
          type="button"
          className={styles.action}
          aria-pressed={isFavored}
          onClick={() => pressAppLike(app)}
        >
          <CardLikeIcon isActive={isFavored} size={ICON_PX} />
          <Count of={favoriteTotal} />
        </button>
        <button type="button" className={styles.action} onClick={() => openAppComments(app)}>
          <SvgIcon icon="base-comment" size={ICON_PX} aria-label={i18n.get('Comment_Title')} />
          <Count of={commentTotalNum} />
        </button>
        {isShareable && (
          <button type="button" className={styles.action} disabled={isSharing} onClick={() => void share()}>
            <SvgIcon icon="base-share" size={ICON_PX} aria-label={i18n.get('Business_Share_Action')} />
            <Count of={shareTotal} />
          </button>
        )}
        <CreateButton
          isLocked={isLocked}
          type={isLocked ? 'primary' : 'secondary'}
          size="small"
          className={styles.create}
          onClick={create}
        />
      </div>
    </article>
  )
}

/** The first one is still to come: no number says so more kindly than a zero. */
const Count = ({ of: total }: { of?: number }) => (total ? <CompactNumber num={total} /> : null)
