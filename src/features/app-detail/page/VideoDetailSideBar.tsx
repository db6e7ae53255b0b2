/*
 * Stacks the author and the actions for liking, commenting and sharing next to a film. Figures and
 * the liked state come from the publication in the props, while the like itself goes through the
 * session store, so the heart changes when the parent passes an updated publication. Following and
 * sharing come from hooks that also tell whether their buttons are shown. The three actions share
 * one button that puts a compact count under an icon.
 */
import type { ReactNode } from 'react'
import type { useLikeGuideBeforeGenerate } from '#/domain/apps/likeGuide/useLikeGuideBeforeGenerate'
import { openAuthorProfile } from '#/domain/people/openAuthorProfile'
import { openAppComments } from '#/domain/posts/comments/openAppComments'
import { useSessionStore } from '#/domain/runs/session/useAppSession'
import { useAppShare } from '#/domain/share/useAppShare'
import type { Publication } from '#/foundation/api/records/apps'
import { i18n } from '#/foundation/i18n/i18n'
import { ElementId } from '#/foundation/markers'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { LikeHeart } from '#/ui-kit/controls/LikeHeart'
import { LikeGuideBubble } from '#/ui-kit/feedback/LikeGuideBubble'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import { useFollowCreator } from './useFollowCreator'
import styles from './VideoDetailSideBar.module.css'

const AVATAR_PX = 48
const ICON_PX = 34
const FOLLOW_PX = 14

interface VideoDetailSideBarProps {
  appDetail: Publication
  /**
   * Created by the parent, which gives the same object to the generate button. Calling the hook
   * again in here would make a second guide, whose bubble wouldn't follow that button.
   */
  likeGuide: ReturnType<typeof useLikeGuideBeforeGenerate>
}

/** Beside a film: who made it, and what one can do with it. */
export function VideoDetailSideBar({ appDetail, likeGuide }: VideoDetailSideBarProps) {
  const { user, favoriteTotal, isFavored, commentTotalNum, shareTotal } = appDetail
  const likeApp = useSessionStore(state => state.likeApp)
  // Doubles as the condition for the plus button: without a function to call, the button isn't
  // drawn.
  const followCreator = useFollowCreator(appDetail)
  const { isShareable, share } = useAppShare(appDetail)

  return (
    <aside className={styles.bar}>
      {user && (
        <div className={styles.author}>
          <UserAvatar
            size={AVATAR_PX}
            imageSrc={user.userImage}
            name={user.userName}
            userId={user.userId}
            onClick={() => openAuthorProfile(user, 'app')}
          />
          {followCreator && (
            <button
              type="button"
              className={styles.follow}
              aria-label={i18n.get('Discover_Follow_Tab')}
              onClick={followCreator}
            >
              <SvgIcon icon="base-plus" size={FOLLOW_PX} />
            </button>
          )}
        </div>
      )}
      <SideAction id={ElementId.videoLikeIcon} isPressed={isFavored} count={favoriteTotal} onClick={likeApp}>
        <LikeHeart isLiked={isFavored} size={ICON_PX} />
      </SideAction>
      {likeGuide.shouldShowLikeGuideBubble && (
        <div className={styles.guide}>
          <LikeGuideBubble type="rightWithImg" onDismiss={likeGuide.onBubbleDismiss} />
        </div>
      )}
      <SideAction count={commentTotalNum} onClick={() => openAppComments(appDetail)}>
        <SvgIcon icon="base-comment" size={ICON_PX} aria-label={i18n.get('Comment_Title')} />
      </SideAction>
      {isShareable && (
        <SideAction count={shareTotal} onClick={share}>
          <SvgIcon icon="base-share" size={ICON_PX} aria-label={i18n.get('Business_Share_Action')} />
        </SideAction>
      )}
    </aside>
  )
}

interface SideActionProps {
  /**
   * Set for the like button, so that code elsewhere can find it in the page.
   */
  id?: string
  /**
   * A missing count is shown as 0.
   */
  count?: number
  /**
   * Meant for actions that switch on and off. Left undefined, React omits aria-pressed, so
   * comments and sharing are announced as plain buttons and not as toggles.
   */
  isPressed?: boolean
  onClick: () => void
  /** An icon with a name. */
  children: ReactNode
}

/**
 * The button has no label of its own: its accessible name comes from the icon inside and the
 * count, which is why the icons passed in need a name.
 */
function SideAction({ id, count, isPressed, onClick, children }: SideActionProps) {
  return (
    <button type="button" id={id} className={styles.action} aria-pressed={isPressed} onClick={onClick}>
      {children}
      <CompactNumber num={Number(count ?? 0)} />
    </button>
  )
}
