import { ShareInfoCodec } from '#/analytics/visitor/ShareInfoCodec'
import { userMarketApi } from '#/foundation/api/userMarketApi'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'

/** Who invited the visitor. Goes along with the next sign-in, which removes it. */
type InvitationRecord = { userName: string; invitedRewardVal: number; invitation: string }

/** The code of the friend whose share link carries the token. */
export async function readInviteCode(token: string): Promise<string | undefined> {
  return (await ShareInfoCodec.decrypt(token))?.invite_code
}

/** Whether the visitor came with this code before. */
export const isInvitedWith = (invitation: string): boolean =>
  encryptedLocalStorage.getItem<InvitationRecord>(STORAGE_KEYS.INVITE_CODE_MAP)?.invitation === invitation

/** Looks the inviter up; a code that nobody has is forgotten. */
export async function storeInvitation(invitation: string): Promise<void> {
  const { data } = await userMarketApi.getUserInfoByCode(invitation)
  if (!data?.userName) return
  const record: InvitationRecord = {
    userName: data.userName,
    invitedRewardVal: Number(data.invitedRewardVal) || 0,
    invitation,
  }
  encryptedLocalStorage.setItem(STORAGE_KEYS.INVITE_CODE_MAP, record)
}
