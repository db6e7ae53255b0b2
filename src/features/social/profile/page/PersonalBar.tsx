/*
 * Builds the sticky header of a profile from who is looking and how the page was opened. A visitor
 * gets a way back and a follow button; the owner gets entrances for credits, feedback and
 * messages, and the settings menu where there is nothing to go back from. Sharing is there for
 * both. The avatar and name are always rendered, and no scroll position is kept here, so showing
 * them later is left to the styles.
 */
import { useCreditsStore } from '#/account/useCreditsStore'
import { useIsLogin } from '#/account/useUserStore'
import { CreditEntrance } from '#/domain/plans/CreditEntrance'
import { MessageEntrance } from '#/features/social/messages/MessageEntrance'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { useRedDot } from '#/navigation/redDotRegistry'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import { usePersonalStore } from '../store/usePersonalStore'
import { DailyTaskEntrance } from './DailyTaskEntrance'
import { FeedbackEntry } from './FeedbackEntry'
import styles from './PersonalBar.module.css'
import { ProfileFollowButton } from './ProfileFollowButton'
import { useProfileShare } from './useProfileShare'

const AVATAR_PX = 28

/**
 * Needs nothing from the component, so it stands outside and stays the same function between
 * renders.
 */
const openSettings = () => openStack(PopupId.PersonalSettingPopup)

/** Stays at the top of a profile. It names the person once their head has scrolled away. */
export function PersonalBar({ isLandingPage }: { isLandingPage: boolean }) {
  const { isVisitor, currentUserInfo } = usePersonalStore(state => state.initInfo)
  const { userId, userName, userImage } = currentUserInfo
  const goBack = usePopupBack(PopupId.PersonalPopup, '/')
  const hasRedDot = useRedDot()
  const { isSharing, share } = useProfileShare()

  // Back button and menu exclude each other. The user's own profile as a tab has the menu; opened
  // as a page of its own it has the way back, as a visitor's view has in either case.
  const canLeave = isVisitor || isLandingPage

  return (
    <Header
      isSticky
      className={styles.bar}
      onBack={canLeave ? goBack : undefined}
      end={
        <>
          {!isVisitor && <OwnEntrances />}
          <HeaderButton
            icon="base-share"
            aria-label={i18n.get('Business_Share_Action')}
            aria-busy={isSharing}
            onClick={share}
          />
          {!isVisitor && <MessageEntrance />}
        </>
      }
    >
      {!canLeave && (
        <HeaderButton
          icon="base-menu"
          aria-label={i18n.get('Commercial_PlanB_UseInfo_Balance_Setting')}
          hasDot={hasRedDot('profile.settings')}
          onClick={openSettings}
        />
      )}
      <div className={styles.person}>
        <UserAvatar size={AVATAR_PX} imageSrc={userImage} name={userName} userId={userId} />
        <bdi className={styles.name}>{userName}</bdi>
        {isVisitor && <ProfileFollowButton size="mini" />}
      </div>
    </Header>
  )
}

/**
 * At most one of the two credit entrances shows. A signed-in user with limited credits gets
 * `CreditEntrance`; one with unlimited credits gets `DailyTaskEntrance`, unless they are premium.
 * Signed out, feedback is all that is left.
 */
function OwnEntrances() {
  const isLogin = useIsLogin()
  const isPremium = useCreditsStore(state => state.isPremiumVIP)
  // The getter is called inside the selector, so the component follows its result. Selecting the
  // function itself would not render again when the answer changes.
  const hasUnlimitedCredits = useCreditsStore(state => state.getHasUnlimitedCredits())
  return (
    <>
      {isLogin && !hasUnlimitedCredits && <CreditEntrance place="profile" />}
      {isLogin && hasUnlimitedCredits && !isPremium && <DailyTaskEntrance />}
      <FeedbackEntry />
    </>
  )
}
