// Users, their rights, and how they sign in.
import type { DateText, Id, UserId } from './common'

export type UserBrief = { userId: UserId; userName: string; userImage: string } // file in /assets/user/image/, https address or "-"
export type FollowType = 0 | 10 | 20 | 30 // none, follows me, I follow, both
export type Author = UserBrief & { followType?: FollowType; forbiddenFollow?: boolean }
export type PublicUser = Author & {
  introduce: string
  userMember: { paidVip: boolean; freeTrailVip: boolean }
}
export type UserInfo = UserBrief & {
  tourist: boolean
  introduce: string
  email: string
  phone: string
  createDate: DateText
  invitationCode: string
  appTotal: number
  workTotal: number /*posts*/
  whiteType: (70 | 80 | 101 | 106 | 121)[] // reviewer, canvas templates, face-swap apps, long video, filter class
  annex: { countryId?: Id }
  curReqInfo: { countryId: Id; countrySupportLanguageList: string[] /*"ar_SA"*/ }
}
export type LoginBody = {
  deviceId?: string
  operate?: 0 | 1 /*switch, bind the guest*/
  email?: string
  phone?: string
  password?: string /*MD5 hex*/
  code?: string
  credential?: string
  raw?: 'true'
  invitation?: string
  encryption?: string /*install referrer*/
}
export type LoginReply = {
  userId: UserId
  tourist: boolean
  register: boolean
  newBind: boolean
  isLoginFromFreeze: boolean
  code?: 110008 | 110023
} // e-mail unknown; guest not bindable
export type InvitationInfo = {
  invitationConfig: { inviteRewardVal: number; invitedRewardVal: number }
  inviteReward: { num: number; sum: number }
  countInviteAndActivation: number
}
export type BehaviorQuery = {
  businessType?: 'ORVO'
  theme: 'behaviour' | 'commercial'
  action: string
  properties: Record<string, unknown> /*`expr` or plain values*/
}
export type BehaviorRow = Pick<BehaviorQuery, 'action' | 'properties'> & { totalValue?: number /*how often*/ }
