/*
 * Draws the account end of the wide bar out of the user, credits, unread and reward stores.
 * Without a user id it offers only a login button after the children. With one, a premium member
 * gets a button with a membership card, while others with a name get their credit sum, unless the
 * caller has turned that off. The avatar comes last, links to the profile and opens the user card
 * on hover. Credits keeps its own subscriptions, so changes to the sum don't redraw the rest of
 * the bar.
 */
import type { ReactNode } from 'react'
import { openLoginWithReason } from '#/account/requireLogin'
import { useCreditSum, useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { useUnreadMessages } from '#/domain/people/unreadMessages'
import { useRewardStore } from '#/domain/plans/useRewardStore'
import type { UserInfo } from '#/foundation/api/records/people'
import type { Level } from '#/foundation/api/records/plans'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { RedDot } from '#/ui-kit/feedback/RedDot'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import { HoverCard } from '#/wide-kit/HoverCard'
import { CreditsCard, MemberCard, openPlans } from './CreditsCard'
import styles from './NavUserArea.module.css'
import { UserCard } from './UserCard'

const AVATAR_PX = 36
/**
 * Undefined is part of the element type so that includes() accepts the level of someone without a
 * plan. It isn't in the list itself, so such a user gets no member icon on the avatar.
 */
const PAID_LEVELS: (Level | undefined)[] = ['Lite', 'Basic', 'Pro', 'Mega', 'Standard', 'Plus', 'Premium']

interface NavUserAreaProps {
  showCredits?: boolean
  /** Stands between the credits and the user. */
  children?: ReactNode
}

/** At the end of the bar: the user's credits and the user, or the way in. */
export function NavUserArea({ showCredits = true, children }: NavUserAreaProps) {
  const user = useUserStore(state => state.userState)
  // The selector gives a boolean, so going from 3 unread messages to 4 draws nothing anew; only
  // reaching or leaving zero does.
  const hasMessages = useUnreadMessages(state => state.count > 0)
  const isPremium = useCreditsStore(state => state.isPremiumVIP)
  // The billing record may still name a level when isVIP is false. That level is ignored here:
  // "Plus" without isVIP becomes undefined, and the avatar stays plain.
  const level = useCreditsStore(state => (state.isVIP ? state.currentBilling.level : undefined))
  // The hooks stand above this return because React needs the same hooks in the same order on
  // every render, before and after signing in.
  if (!user.userId) {
    return (
      <>
        {children}
        <Button
          type="secondary"
          size="small"
          className={TrackClickClass.LOGIN_TOP}
          onClick={() => openLoginWithReason('profile_click')}
        >
          {i18n.get('Login_Login_Action')}
        </Button>
      </>
    )
  }
  return (
    <>
      {user.userName && showCredits && !isPremium && <Credits />}
      {children}
      {isPremium && (
        <HoverCard
          label={i18n.get('Commercial_Current_Plan')}
          card={close => <MemberCard close={close} />}
          isOnlyTrigger
        >
          <button type="button" className={styles.member} aria-label={i18n.get('Commercial_Current_Plan')}>
            <SvgIcon icon="base-member-fill" size={20} />
          </button>
        </HoverCard>
      )}
      <HoverCard label={user.userName ?? ''} card={close => <UserCard close={close} />}>
        <ScreenLink
          to={PopupId.PersonalPopup}
          params={{ user: user as UserInfo, tab: 'post' }}
          className={styles.person}
          aria-label={user.userName}
        >
          <UserAvatar
            size={AVATAR_PX}
            imageSrc={user.userImage}
            name={user.userName}
            userId={user.userId}
            hasHover
            bottomRightIcon={PAID_LEVELS.includes(level) ? 'base-member-fill' : undefined}
          />
          {hasMessages && <RedDot className={styles.unread} />}
        </ScreenLink>
      </HoverCard>
    </>
  )
}

/**
 * The coin button with the sum. It is mounted only for a named, non-premium user, and hovering
 * shows the CreditsCard whether or not a press does anything.
 */
function Credits() {
  const { effective } = useCreditSum()
  // Until the credits are known, a skeleton takes the place of the sum and the label leaves the
  // number out, so a provisional value is neither shown nor read aloud.
  const isKnown = useCreditsStore(state => state.isKnown)
  // Zero means there is nothing new. With 50, "+50" (in the locale's format) stands beside the sum
  // and a press no longer opens the plans.
  const newPoint = useRewardStore(state => state.newPoint)
  const name = i18n.get('CreditPlan_Totalcredit_Text')
  const sum = formatNumber(effective)
  return (
    <HoverCard label={name} card={close => <CreditsCard close={close} />}>
      <button
        type="button"
        className={classNames(styles.credits, TrackClickClass.SUBSCRIBE_TOP)}
        aria-label={isKnown ? `${name}: ${sum}` : name}
        // Whoever has just been given something isn't asked to buy.
        onClick={() => newPoint === 0 && openPlans()}
      >
        <SvgIcon icon="base-coin" size={20} />
        {isKnown ? <bdi>{sum}</bdi> : <Skeleton width={28} isStill />}
        {newPoint !== 0 && <bdi className={styles.gift}>+{formatNumber(newPoint)}</bdi>}
      </button>
    </HoverCard>
  )
}
