/*
 * Presents the owner of the profile: avatar, name, introduction, totals, and a button to edit for
 * the owner or to follow for visitors. Everything is read from the personal store. The outline
 * stands in for the whole card until a user id is there, and from then on the introduction and the
 * totals each deal with their own waiting, so a slow or failed part doesn't hold up the rest.
 */
import { tracker } from '#/analytics/tracker'
import { ProfileFollowButton } from '#/features/social/profile/page/ProfileFollowButton'
import { isOwnerToCome } from '#/features/social/profile/store/PersonalState'
import { usePersonalStore } from '#/features/social/profile/store/usePersonalStore'
import type { UserBanner } from '#/foundation/api/records/posts'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { BLANK_TEXT_PATTERN } from '#/foundation/util/typedText'
import { openStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { FailureLine } from '#/ui-kit/feedback/FailureLine'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import { linkPieces } from './linkPieces'
import styles from './PersonCard.module.css'
import { PersonOutline } from './ProfileOutline'

/**
 * The outline uses the same number, so the avatar keeps its size when the card takes over.
 */
const AVATAR_PX = 128

/**
 * Pairs a field of the banner with its label, in the order shown. The type lets in only fields
 * that `UserBanner` has.
 */
const STATS: [keyof UserBanner, TextKey][] = [
  ['usedTotal', 'PersonalCenter_Use_Apprun'],
  ['favoredTotal', 'Profile_AppsLiked_Label'],
  ['postLikedTotal', 'Personal_Liked_Text'],
  ['followingTotal', 'FollowPage_Following_Text'],
  ['followerTotal', 'FollowPage_Follower_Text'],
]

/** Who the profile belongs to. Stays in sight while their works scroll. */
export function PersonCard() {
  const { isVisitor, currentUserInfo } = usePersonalStore(state => state.initInfo)
  const { userId, userName, userImage } = currentUserInfo
  if (!userId) return <PersonOutline />

  function edit() {
    tracker.action.edit_profile_click({ loc: 'button' })
    openStack(PopupId.UserInfoEditPopup, { userInfo: currentUserInfo })
  }

  return (
    <aside className={styles.person}>
      <UserAvatar
        size={AVATAR_PX}
        imageSrc={userImage}
        name={userName}
        userId={userId}
        className={styles.avatar}
      />
      <div className={styles.head}>
        <h1 dir="auto" className={styles.name}>
          {userName}
        </h1>
        {!isVisitor && (
          <Button
            type="secondary"
            size="mini"
            icon="base-edit"
            aria-label={i18n.get('Profile_Editprofile_Button')}
            title={i18n.get('Profile_Editprofile_Button')}
            onClick={edit}
          />
        )}
      </div>
      <Introduction />
      {isVisitor && (
        <div className={styles.follow}>
          <ProfileFollowButton size="small" />
        </div>
      )}
      <Stats />
    </aside>
  )
}

function Introduction() {
  const isVisitor = usePersonalStore(state => state.initInfo.isVisitor)
  const introduce = usePersonalStore(state => state.initInfo.currentUserInfo.introduce)
  // What led here may know no more than the name.
  const isToCome = usePersonalStore(isOwnerToCome)
  // Only `undefined` waits, and only while the owner's record is still to come. An empty
  // introduction is already an answer and goes on to the check below.
  if (isToCome && introduce === undefined) return <Skeleton width="85%" className={styles.about} />
  // Text that is blank by the pattern counts as none. Owners and visitors then read different
  // words in its place.
  if (!introduce || BLANK_TEXT_PATTERN.test(introduce)) {
    const nothing = isVisitor
      ? 'PersonalCenter_Profile_Nointroduction'
      : 'PersonalCenter_Profile_Introduction'
    return <p className={styles.about}>{i18n.get(nothing)}</p>
  }
  // Pieces with a `url` become links, the others stay plain text. People write these links
  // themselves, hence `nofollow ugc` for search engines, and `noopener noreferrer` so that the
  // opened page gets neither a handle on this one nor its address.
  return (
    <p dir="auto" className={styles.about}>
      {linkPieces(introduce).map(({ text, url }, index) =>
        url ? (
          // biome-ignore lint/suspicious/noArrayIndexKey: the pieces of one text keep their order.
          <a key={index} href={url} target="_blank" rel="noopener noreferrer nofollow ugc">
            {text}
          </a>
        ) : (
          text
        ),
      )}
    </p>
  )
}

function Stats() {
  // Called without a selector for the store itself, which `retry` reads at the moment of the
  // press.
  const store = usePersonalStore()
  const totals = usePersonalStore(state => state.dataBanner)
  const isFailed = usePersonalStore(state => state.isBannerFailed)

  function retry() {
    // The page tries it again as well.
    const { isBannerFailed, fetchBanner } = store.getState()
    // Asks the store and not the rendered value: if another retry has cleared the failure
    // meanwhile, a press starts no second request.
    if (isBannerFailed) void fetchBanner()
  }

  // Totals that have once come stay in sight even if a later request fails.
  if (!totals && isFailed) return <FailureLine onRetry={retry} className={styles.noStats} />
  // The labels are there from the start and only the numbers wait. A total missing from the record
  // shows as 0.
  return (
    <dl className={styles.stats}>
      {STATS.map(([field, title]) => (
        <div key={field}>
          <dt>{i18n.get(title)}</dt>
          <dd>
            {totals ? (
              <CompactNumber num={Number(totals[field] ?? 0)} />
            ) : (
              <Skeleton width={48} height={14} isStill />
            )}
          </dd>
        </div>
      ))}
    </dl>
  )
}
