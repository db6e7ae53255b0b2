/*
 * Shows the avatar, name and introduction of a profile's owner, with a button to follow or to
 * edit. It works with an owner known in part: without an id there is a skeleton for the whole, and
 * with a name but no introduction yet, one for that line alone. The owner can edit by the button
 * or by a click on the words, and both go through `editProfile`, which tells them apart for
 * tracking. Membership comes from different places for a visitor and for the owner.
 */
import type { MouseEvent } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import { tracker } from '#/analytics/tracker'
import { i18n } from '#/foundation/i18n/i18n'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { NO_AVATAR, resolveAvatarUrl } from '#/ui-kit/media/resolveAvatarUrl'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import { isOwnerToCome, type ProfileInfo, type ProfileOwner } from '../store/PersonalState'
import { usePersonalStore } from '../store/usePersonalStore'
import styles from './PersonalHeader.module.css'
import { ProfileFollowButton } from './ProfileFollowButton'
import { useScreenshotPoster } from './useScreenshotPoster'

const AVATAR_PX = 68
const PREVIEW_WIDTH = '100'

/**
 * The viewer starts at the place of the pressed avatar. Half of 68 gives a radius of 34, which
 * makes the starting shape a circle. The small picture is passed as `src`, and the one without a
 * resize as `hiResSrc`.
 */
function openAvatar(event: MouseEvent, stored: string) {
  const { x, y, width, height } = event.currentTarget.getBoundingClientRect()
  const picture = resolveAvatarUrl(stored)
  openStack(PopupId.ImageViewer, {
    src: cdnImageUrl(picture, { resize: PREVIEW_WIDTH }),
    hiResSrc: picture,
    pos: { x, y, width, height, radius: AVATAR_PX / 2 },
    objectFit: 'cover',
  })
}

/** Who the profile belongs to. */
export function PersonalHeader() {
  const initInfo = usePersonalStore(state => state.initInfo)
  const { isVisitor, currentUserInfo } = initInfo
  const { userId, userName, userImage } = currentUserInfo
  const isMember = useIsMember(initInfo)
  const screenshotRef = useScreenshotPoster()
  // Comes after the hooks on purpose: they must run in the same order in each render, also in
  // those without an owner.
  if (!userId) return <HeaderSkeleton />

  return (
    <div ref={screenshotRef} className={styles.header}>
      <UserAvatar
        size={AVATAR_PX}
        imageSrc={userImage}
        name={userName}
        userId={userId}
        className={classNames(isMember && styles.member)}
        onClick={userImage && userImage !== NO_AVATAR ? event => openAvatar(event, userImage) : undefined}
      />
      <Words initInfo={initInfo} />
      {isVisitor ? (
        <ProfileFollowButton size="small" />
      ) : (
        <Button
          type="outline"
          size="small"
          icon="base-edit"
          className={styles.action}
          aria-label={i18n.get('Profile_Editprofile_Button')}
          onClick={() => editProfile(currentUserInfo, 'button')}
        />
      )}
    </div>
  )
}

function Words({ initInfo }: { initInfo: ProfileInfo }) {
  const { isVisitor, currentUserInfo } = initInfo
  const { userName, introduce } = currentUserInfo
  // What led here may know no more than the name.
  const isToCome = usePersonalStore(isOwnerToCome) && introduce === undefined
  // An introduction of `''` is an answer, and this text takes its place. `undefined` means the
  // same once the owner's record is no longer awaited; until then the skeleton stands there.
  const nothing = isVisitor ? 'PersonalCenter_Profile_Nointroduction' : 'PersonalCenter_Profile_Introduction'
  const content = (
    <>
      <h1 dir="auto" className={styles.name}>
        {userName}
      </h1>
      {isToCome ? (
        <Skeleton width="85%" style={{ marginBlockStart: 8 }} />
      ) : (
        <p dir="auto" className={styles.about}>
          {introduce || i18n.get(nothing)}
        </p>
      )}
    </>
  )
  // For a visitor the words have no click handler, as there is nothing they could edit.
  if (isVisitor) return <div className={styles.words}>{content}</div>
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: the button beside it does the same.
    <div className={styles.words} onClick={() => editProfile(currentUserInfo, 'profile')}>
      {content}
    </div>
  )
}

/**
 * A visitor sees the membership in the owner's record, where a missing `userMember` counts as
 * none. On the user's own profile the credits store decides, so a change there shows without
 * loading the record again.
 */
function useIsMember({ isVisitor, currentUserInfo }: ProfileInfo): boolean {
  const isOwnMember = useCreditsStore(state => state.isVIP || state.isFreeVIP)
  const { paidVip = false, freeTrailVip = false } = currentUserInfo.userMember ?? {}
  return isVisitor ? paidVip || freeTrailVip : isOwnMember
}

/**
 * Takes the avatar's size from the same constant as the real header, so the picture doesn't change
 * size when the owner arrives.
 */
function HeaderSkeleton() {
  return (
    <div className={styles.header} aria-busy="true">
      <Skeleton shape="avatar" width={AVATAR_PX} height={AVATAR_PX} />
      <div className={styles.words}>
        <Skeleton width="60%" height={14} />
        <Skeleton width="85%" isStill style={{ marginBlockStart: 12 }} />
      </div>
    </div>
  )
}

/** Opens the user's own record. `loc`: what was pressed, as events name it. */
function editProfile(userInfo: ProfileOwner, loc: 'profile' | 'button'): void {
  tracker.action.edit_profile_click({ loc })
  openStack(PopupId.UserInfoEditPopup, { userInfo })
}
