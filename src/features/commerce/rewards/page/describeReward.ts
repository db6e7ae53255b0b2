/*
 * Turns a record of the credit history into what its row shows: title, sign, picture and the thing
 * it was given for. A table gives each known kind its picture and title, and a general gift stands
 * in for the others. The switch then adds what the record's resource holds, whose shape depends on
 * the kind. Resources may be missing, so each branch has to yield a complete view without one.
 * This is a pure mapping apart from looking up texts, and the row decides what a tap does.
 */
import { isWithdrawal, RewardSourceType } from '#/domain/plans/RewardSourceType'
import type { Publication } from '#/foundation/api/records/apps'
import type { Id, UserId } from '#/foundation/api/records/common'
import type { UserBrief } from '#/foundation/api/records/people'
import type { RewardRecord } from '#/foundation/api/records/plans'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { appImageUrl } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import daily from '#brand/Daily_Check_Reward_Daily.svg?url&no-inline'
import takenBack from '#brand/Daily_Check_Reward_gift_withdraw.svg?url&no-inline'
import invite from '#brand/Daily_Check_Reward_Invite.svg?url&no-inline'
import plus from '#brand/Daily_Check_Reward_plus.svg?url&no-inline'
import rate from '#brand/Daily_Check_Reward_Rate.svg?url&no-inline'
import gift from '#brand/Daily_Check_Reward_System.svg?url&no-inline'
import standard from '#brand/Daily_Check_Reward_standard.svg?url&no-inline'
import homeScreen from '#brand/Daily_Check_Reward_startup.svg?url&no-inline'
import user from '#brand/Daily_Check_Reward_User.svg?url&no-inline'

/** A server's sign-up gift that comes as a check-in. */
const SIGN_UP_REASON = 'New user bonus'

/**
 * At most one of app, imageId and friend is set, because each belongs to a different branch of
 * describeReward. The row relies on title, picture and sign being there for every kind.
 */
export interface RewardView {
  title: string
  /** A second line. */
  detail?: string
  picture: string
  /**
   * The second sign is the true minus, not the hyphen from the keyboard; the two don't compare as
   * equal.
   */
  sign: '+' | '−'
  /** What the reward was given for. A tap leads there. */
  app?: Publication
  imageId?: Id
  friend?: UserBrief
}

/**
 * Partial on purpose: a kind without an entry falls back to the general gift. Several kinds may
 * share a picture or a title, as the sign-in kinds do. A new kind that needs its resource read
 * also wants a branch in the switch below.
 */
const KINDS: Partial<Record<RewardSourceType, [picture: string, title: TextKey]>> = {
  [RewardSourceType.register]: [user, 'CreditsReward_NewUser_Item1'],
  [RewardSourceType.login]: [daily, 'CreditsReward_DailyLogin_Item2'],
  [RewardSourceType.addDesktop]: [homeScreen, 'AddHomescreen_Reward_Describe'],
  [RewardSourceType.signIn]: [daily, 'CreditsReward_DailyLogin_Item2'],
  [RewardSourceType.appApproved]: [gift, 'CreditsReward_AppFeatured_Item4'],
  [RewardSourceType.app]: [gift, 'CreditsReward_AppFeatured_Item4'],
  [RewardSourceType.image]: [gift, 'CreditsReward_ImagePicked_Item3'],
  [RewardSourceType.invited]: [user, 'CreditsReward_NewUser_Item1'],
  [RewardSourceType.invite]: [invite, 'Commercial_Referral_Rewards_Text'],
  [RewardSourceType.invitePhaseReward]: [invite, 'Business_Invite_Phase_Reward'],
  [RewardSourceType.rewardPh]: [gift, 'CreditsReward_Ph_Title'],
  [RewardSourceType.rateReward]: [rate, 'Business_Five_Rate_Reward'],
  [RewardSourceType.standardVip]: [standard, 'Business_Standard_Vip_Reward'],
  [RewardSourceType.plusVip]: [plus, 'Business_Plus_Vip_Reward'],
  [RewardSourceType.signInReward]: [daily, 'CreditsReward_DailyLogin_Item2'],
  [RewardSourceType.annualMembershipGift]: [gift, 'Business_Annual_Membership_Gift'],
  [RewardSourceType.annualMembershipGiftWithdraw]: [takenBack, 'Business_Annual_Membership_Gift_Withdraw'],
  [RewardSourceType.creditPack]: [gift, 'CreditPack_daily_title'],
  [RewardSourceType.creditPackWithdraw]: [takenBack, 'CreditPack_daily_title'],
}

/** What an entry of the credit history says. What it was given for may be gone: then only the words are left. */
export function describeReward(reward: RewardRecord): RewardView {
  const { value, reason } = reward
  // Both type and reason must match. A check-in with the reason "New user bonus" becomes a
  // registration and reads "Welcome gift"; with any other reason, or none, it remains a daily
  // check-in.
  const isSignUp = reward.type === RewardSourceType.signIn && reason === SIGN_UP_REASON
  const type = isSignUp ? RewardSourceType.register : reward.type
  // A kind that is newer than this client is a gift, too.
  const [picture, title] = KINDS[type] ?? [gift, 'CreditsReward_Ph_Title']
  // The base that every branch spreads and then overrides. The amount is handed to each title, and
  // texts without a number simply have no place for it. The sign goes by the kind, not by whether
  // the value is negative.
  const view: RewardView = {
    title: i18n.get(title, { number: value }),
    picture,
    sign: isWithdrawal(type) ? '−' : '+',
  }

  switch (type) {
    case RewardSourceType.rewardSystem:
      // Here the server's own words are the title; an empty or missing reason leaves the general
      // one.
      return { ...view, title: reason || view.title }
    case RewardSourceType.app:
    case RewardSourceType.appApproved: {
      // The resource is typed by cast alone and isn't checked. Without an app, both app and detail
      // stay undefined, and the row shows neither a second line nor a way to tap.
      const app = reward.resource as Publication | undefined
      return { ...view, app, detail: app?.name }
    }
    case RewardSourceType.image: {
      const image = reward.resource as
        | Partial<{ id: Id; appId: Id; appVersionId: Id; image: string }>
        | undefined
      // The picture's address is put together from three parts, any of which may be missing along
      // with the image.
      const url = appImageUrl(
        image?.appId as Publication['resource']['id'],
        image?.appVersionId,
        image?.image,
      )
      // Without an address the kind's gift picture stays. The id is passed on separately, so an
      // entry can still lead to its image when no address came out.
      return { ...view, imageId: image?.id, picture: url ? cdnImageUrl(url, { resize: '300' }) : picture }
    }
    case RewardSourceType.invite:
    case RewardSourceType.invited: {
      // Both sides of an invitation carry the friend, for the avatar and the tap.
      const friend = readFriend(reward)
      // Only the inviting side names the friend in its title: "Friend invited - Casey", whereas
      // the invited one reads "Welcome gift". If the friend is gone, the plain title stays.
      // TypeScript knows that friend is set in the next statement because this condition is kept
      // in a const.
      const isHost = type === RewardSourceType.invite && friend
      // A line that is too long ends with the dash instead of beginning with it.
      const title = isHost ? `${view.title}\u00a0- ${friend.userName}` : view.title
      return { ...view, friend, title }
    }
    default:
      return view
  }
}

/**
 * Renames the invitation's fields to those of a UserBrief. An invitation without a user id counts
 * as having no friend, even if a name is there, since neither avatar nor profile could be tied to
 * anyone.
 */
function readFriend({ resource }: RewardRecord): UserBrief | undefined {
  const friend = resource as
    | { inviteUserId: UserId; inviteUserName: string; inviteUserImage: string }
    | undefined
  if (!friend?.inviteUserId) return undefined
  const { inviteUserId: userId, inviteUserName: userName, inviteUserImage: userImage } = friend
  return { userId, userName, userImage }
}
