import { brandConfig } from '#/foundation/config/brandConfig'
import { md5 } from '#/foundation/media/md5'
import { httpClient } from '#/foundation/net/httpClient'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { installReferrer } from './installReferrer'
import { path } from './path'
import type { UserId } from './records/common'
import type { BehaviorQuery, BehaviorRow, LoginBody, LoginReply, UserInfo } from './records/people'
import type { Reply } from './reply'
import { serviceHooks } from './serviceHooks'

export enum LoginOperate {
  SwitchAccount = 0,
  BindAccount = 1,
}

/** Found as `code` in the data of a login reply that succeeded. */
export enum LoginResponseCode {
  NotRegister = 110008,
  BlackList = 801015,
  BindFailed = 110023,
}

type LoginType = 'email' | 'phone' | 'google' | 'facebook' | 'tourist'

type ResetBody = { type: 'email'; email: string; code: string; password: string }

export const accountApi = {
  LoginOperate,
  LoginResponseCode,

  getEmailVerify: (email: string, usage: 'register' | 'reset'): Reply =>
    httpClient.post({
      url: '/api/user/v1/accounts/verification-codes/email',
      data: { usage, email, appOrigin: brandConfig.appOrigin },
    }),

  postSendPhoneCode: (phone: string, usage: 'register_and_login'): Reply =>
    httpClient.post({
      url: '/api/user/v1/accounts/verification-codes/phone',
      data: { usage, phone: `+86 ${phone}`, appOrigin: brandConfig.appOrigin },
    }),

  /** On a device that the host app knows, its guest becomes the new account. */
  async postRegister(body: LoginBody & { password: string }, type: 'email' = 'email'): Reply<LoginReply> {
    const deviceId = serviceHooks.getDeviceId()
    return httpClient.post({
      url: path`/api/user/v1/accounts/${type}`,
      data: {
        ...(deviceId && { deviceId, operate: LoginOperate.BindAccount }),
        ...body,
        ...storedInvitation(),
        ...installReferrer(),
        password: await md5(body.password),
        appOrigin: brandConfig.appOrigin,
      },
    })
  },

  /** Binds the device's guest to the account, unless `operate` says to switch to it. */
  async postLogin<Type extends LoginType>(
    body: LoginBody,
    type: Type,
  ): Reply<Type extends 'tourist' ? UserInfo & LoginReply : LoginReply> {
    const deviceId = serviceHooks.getDeviceId()
    return httpClient.post({
      url: path`/api/user/v1/accounts/${type}/login`,
      data: {
        ...(deviceId && type !== 'tourist' && { operate: LoginOperate.BindAccount }),
        ...(deviceId && { deviceId }),
        ...body,
        ...(type === 'email' && { password: await md5(body.password ?? '') }),
        appOrigin: brandConfig.appOrigin,
        ...storedInvitation(),
        ...installReferrer(),
      },
    })
  },

  /** How often the server has counted what each query asks for, in the events of the signed-in user. */
  countBehavior: (queries: BehaviorQuery[]): Reply<BehaviorRow[]> =>
    httpClient.post({ url: '/api/resources/statistic/v1/user-behaviour', data: queries }),

  /** Lets the server send push messages to this device in the user's name. */
  bindPush: (data: { clientId: string; appOrigin: string; language: string; userId: UserId }): Reply =>
    httpClient.post({ url: '/api/message/push/bind', data }),

  logOutRequest: (): Reply => httpClient.get({ url: '/api/user/v1/logout' }),

  getUserInfoV: (): Reply<UserInfo> => httpClient.get({ url: '/api/user/v2/accounts' }),

  /** Signs in as well. */
  async resetAccountRequest(body: ResetBody): Reply<UserInfo> {
    const password = await md5(body.password)
    return httpClient.patch({ url: '/api/user/v1/password', data: { ...body, password } })
  },
}

/** Who invited the user, kept since the visit through an invitation link. */
function storedInvitation(): { invitation?: string } {
  const invitation = encryptedLocalStorage.getItem<{ invitation?: string }>(
    STORAGE_KEYS.INVITE_CODE_MAP,
  )?.invitation
  return invitation ? { invitation } : {}
}

/** For the developer tools: makes this device look new again. */
export const touristAccountApi = {
  deleteTouristAccount: (deviceId: string): Reply =>
    httpClient.del({ url: path`/api/user/v1/accounts/tourist/${deviceId}` }),

  /** Removes the other ways to sign in that are bound to the device's guest. */
  unbindTouristLogin: (deviceId: string): Reply =>
    httpClient.del({ url: path`/api/user/v1/accounts/tourist/bind/${deviceId}` }),
}
