/** What a reward was given for, as the server numbers it. */
export enum RewardSourceType {
  register = 0,
  login = 1,
  addDesktop = 4,
  signIn = 5,
  appApproved = 9,
  app = 10,
  image = 30,
  invited = 100,
  invite = 101,
  invitePhaseReward = 102,
  rewardSystem = 200,
  rewardPh = 201,
  rateReward = 202,
  standardVip = 203,
  plusVip = 204,
  signInReward = 205,
  annualMembershipGift = 206,
  annualMembershipGiftWithdraw = 207,
  creditPack = 208,
  creditPackWithdraw = 209,
}

/** Credits that the server takes back stand in the list of rewards, too. */
export const isWithdrawal = (type: RewardSourceType): boolean =>
  type === RewardSourceType.annualMembershipGiftWithdraw || type === RewardSourceType.creditPackWithdraw
