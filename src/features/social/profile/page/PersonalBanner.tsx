import { useUserStore } from '#/account/useUserStore'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { isScreenBuilt } from '#/foundation/isScreenBuilt'
import { PopupId } from '#/foundation/popupIds'
import { usePopupStackStore } from '#/mobile/navigation/usePopupStackStore'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { usePersonalStore } from '../store/usePersonalStore'
import styles from './PersonalBanner.module.css'

type FollowList = 'following' | 'follower'

/** How many people and hearts belong to the profile. Each number leads to what it counts. */
export function PersonalBanner() {
  const { userIdParam, currentUserInfo } = usePersonalStore(state => state.initInfo)
  const {
    followingTotal = 0,
    followerTotal = 0,
    postLikedTotal = 0,
    favoredTotal = 0,
  } = usePersonalStore(state => state.dataBanner) ?? {}
  const { userName = '' } = currentUserInfo

  function openFollows(pathName: FollowList) {
    const url = `/follow/${userIdParam}/${pathName}`
    const { openStack } = usePopupStackStore.getState()
    openStack(PopupId.FollowPopup, { userId: userIdParam, name: userName, pathName }, url)
  }
  function openLikes() {
    const username = useUserStore.getState().getIsMyself(userIdParam) ? '' : userName
    usePopupStackStore.getState().openStack(PopupId.LikeInfo, { username, count: postLikedTotal })
  }

  return (
    <div className={styles.counts}>
      <Count
        num={followingTotal}
        title="FollowPage_Following_Text"
        popup={PopupId.FollowPopup}
        onOpen={() => openFollows('following')}
      />
      <Count
        num={followerTotal}
        title="FollowPage_Follower_Text"
        popup={PopupId.FollowPopup}
        onOpen={() => openFollows('follower')}
      />
      <Count
        num={favoredTotal + postLikedTotal}
        title="Personal_Liked_Text"
        popup={PopupId.LikeInfo}
        onOpen={openLikes}
      />
    </div>
  )
}

interface CountProps {
  num: number
  title: TextKey
  /** Where it leads. */
  popup: PopupId
  onOpen: () => void
}

function Count({ num, title, popup, onOpen }: CountProps) {
  const content = (
    <>
      <CompactNumber num={num} className={styles.number} />
      {i18n.get(title)}
    </>
  )
  if (!isScreenBuilt(popup)) return <div className={styles.count}>{content}</div>
  return (
    <button type="button" className={styles.count} onClick={onOpen}>
      {content}
    </button>
  )
}
