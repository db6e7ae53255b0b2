/*
 * Shows three counts of a profile from the totals in the personal store and opens a popup for the
 * one that is pressed. `PersonalBanner` decides what each number is and where it leads, and
 * `Count` how it looks. Until totals arrive a count is a skeleton, or a dash if fetching them
 * failed. The one fetch that starts here comes from pressing the likes while there are no totals.
 */
import { useUserStore } from '#/account/useUserStore'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { sumLikes } from '../store/PersonalState'
import { usePersonalStore } from '../store/usePersonalStore'
import styles from './PersonalBanner.module.css'

type FollowList = 'following' | 'follower'

/** How many people and hearts belong to the profile. Each number leads to what it counts. */
export function PersonalBanner() {
  const { userIdParam, currentUserInfo } = usePersonalStore(state => state.initInfo)
  const totals = usePersonalStore(state => state.dataBanner)
  const fetchBanner = usePersonalStore(state => state.fetchBanner)
  // These zeros are for fields that loaded totals lack. While `totals` itself is missing, `totals
  // && followingTotal` is undefined, so a count of 0 and an unknown one stay apart.
  const { followingTotal = 0, followerTotal = 0, postLikedTotal = 0 } = totals ?? {}
  const { userName = '' } = currentUserInfo

  function openFollows(pathName: FollowList) {
    openStack(PopupId.FollowPopup, { userId: userIdParam, name: userName, pathName })
  }
  function openLikes() {
    // Nothing can be said about a number that didn't come.
    if (!totals) return void fetchBanner()
    // For the user's own profile the popup gets an empty name instead of their own.
    const username = useUserStore.getState().getIsMyself(userIdParam) ? '' : userName
    openStack(PopupId.LikeInfo, { username, count: postLikedTotal })
  }

  return (
    <div className={styles.counts}>
      <Count
        num={totals && followingTotal}
        title="FollowPage_Following_Text"
        popup={PopupId.FollowPopup}
        onOpen={() => openFollows('following')}
      />
      <Count
        num={totals && followerTotal}
        title="FollowPage_Follower_Text"
        popup={PopupId.FollowPopup}
        onOpen={() => openFollows('follower')}
      />
      <Count
        num={totals && sumLikes(totals)}
        title="Personal_Liked_Text"
        popup={PopupId.LikeInfo}
        onOpen={openLikes}
      />
    </div>
  )
}

interface CountProps {
  /** Missing until it is known. */
  num?: number
  title: TextKey
  /** Where it leads. */
  popup: PopupId
  onOpen: () => void
}

/**
 * Reads the failure from the store itself, so all three counts turn from skeleton to dash
 * together.
 */
function Count({ num, title, popup, onOpen }: CountProps) {
  const isFailed = usePersonalStore(state => state.isBannerFailed)
  const missing = isFailed ? '–' : <Skeleton width={32} height={12} />
  // Tested against `undefined` and not for truth, because 0 is a number to be shown.
  const content = (
    <>
      <span className={styles.number}>{num === undefined ? missing : <CompactNumber num={num} />}</span>
      {i18n.get(title)}
    </>
  )
  // A count whose screen isn't built stays plain text: as a button it would take focus and lead
  // nowhere.
  if (!isScreenBuilt(popup)) return <div className={styles.count}>{content}</div>
  return (
    <button type="button" className={styles.count} onClick={onOpen}>
      {content}
    </button>
  )
}
