/*
 * Groups the calls about a user's account, public profile, figures and rewards. Each builds one
 * request and returns its reply untouched. The reward calls that post also send the brand's
 * `appOrigin`, and the two for signing in daily add what `installReferrer` returns at that moment.
 */
import { brandConfig } from '#/foundation/config/brandConfig'
import { httpClient } from '#/foundation/net/httpClient'
import { platform } from '#/foundation/platform/platform'
import { installReferrer } from './installReferrer'
import { path } from './path'
import type { UserId } from './records/common'
import type { PublicUser, UserInfo } from './records/people'
import type { RewardLog, RewardRecord, RewardSetting } from './records/plans'
import type { CreatorDay, UserBanner } from './records/posts'
import type { PageReply, Reply } from './reply'

/** A user's figures, profile and rewards. */
export const userMarketApi = {
  // Without `userId` the request names no user, so the server has to tell from the request itself
  // whose figures are meant.
  getUserBanner: (userId?: UserId): Reply<UserBanner> =>
    httpClient.get({ url: '/api/resources/statistic/v2/user-banner', data: { userId } }),

  getAccounts: (userId: UserId): Reply<PublicUser> =>
    httpClient.get({ url: path`/api/user/v2/accounts/info/${userId}` }),

  /** Fields `name`, `introduce` and `image`: only those that change. */
  editAccounts: (form: FormData): Reply<Partial<UserInfo>> =>
    httpClient.patch({ url: '/api/user/v1/accounts', data: form }),

  // An empty `lastValue` becomes undefined, so a caller may start with `''` without sending it as
  // a position in the list.
  getUserReward: (userId: UserId, lastValue?: string): PageReply<RewardRecord> =>
    httpClient.get({
      url: path`/api/market/v1/assets-reward/${userId}`,
      data: { lastValue: lastValue || undefined },
    }),

  getUserInfoByCode: (inviteCode: string): Reply<{ userName?: string; invitedRewardVal: number }> =>
    httpClient.get({ url: path`/api/user/v1/inviteCode/${inviteCode}` }),

  /** Which rewards there are at present. */
  getRewardSettings: (): Reply<RewardSetting[]> => httpClient.get({ url: '/api/common/v1/setting' }),

  // `installReferrer()` is spread last, here and in `postSignInHandle`: a field of the same name
  // in it would replace the one set before.
  getUserDailySignIn: (): Reply<RewardLog> =>
    httpClient.post({
      url: '/api/market/v2/assets-reward/sign-in/log',
      data: { appOrigin: brandConfig.appOrigin, ...installReferrer() },
    }),

  /** The daily check-in itself. `first`: it counted. */
  postSignInHandle: (): Reply<{ first: boolean }> =>
    httpClient.post({
      url: '/api/market/v1/assets-reward/sign-in/reward',
      data: {
        appOrigin: brandConfig.appOrigin,
        channel: platform.hasAppMarker ? 'google' : undefined,
        ...installReferrer(),
      },
    }),

  // Called with nothing, it claims `INCV_WKLY_PAY` without a period. `businessCode` is taken out
  // of the argument to get its default and is then put back beside the rest: `{ period: 'p' }`
  // sends `period`, `appOrigin` and `businessCode: 'INCV_WKLY_PAY'`.
  getSubscriptionReward: ({
    businessCode = 'INCV_WKLY_PAY',
    ...body
  }: {
    period?: string
    businessCode?: 'INCV_WKLY_PAY' | 'GOOGLE_SCORE_REWARD'
  } = {}): Reply<unknown> =>
    httpClient.post({
      url: '/api/market-server/reward/v1/obtain',
      data: { ...body, appOrigin: brandConfig.appOrigin, businessCode },
    }),

  // Takes no id: the account is whichever one the server ties to the request, so be sure who is
  // signed in before calling.
  deleteAccount: (): Reply => httpClient.del({ url: '/api/user/v1/tourist2/account' }),

  /** True: nobody may sign in on this device. */
  getDeviceIsBlackList: (deviceId: string): Reply<boolean> =>
    httpClient.get({ url: path`/api/user/v1/logout/count/${deviceId}` }),

  /** What the user's apps brought them on each of the last days, oldest first. */
  getCreatorStats: (): Reply<{ stats: CreatorDay[] }> =>
    httpClient.get({ url: '/api/resources/v1/creator-center/stats' }),
}
