/*
 * Builds the record of a new registration from the user, the inviter, the tag and what the install
 * referrer tells. Values that may change are read first, then the two asynchronous parts run side
 * by side. The origin found is also written to the user behaviour store. If decrypting a token
 * rejects, the whole record rejects.
 */
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { dataWareHouse, tagContext } from '#/analytics/context/loggingContext'
import type { EventProperties } from '#/analytics/queue/EventRecord'
import { ShareInfoCodec } from '#/analytics/visitor/ShareInfoCodec'
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { SESSION_KEYS, STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import type { LoggerEvents } from './LoggerEvents'

/**
 * The token ends at the next & or comma, or at the end of the text.
 */
const SHARE_INFO = /share_info=([^&,]+)/

/** The install referrer with its share token replaced by what the token says. */
async function readableReferrer(): Promise<string> {
  const referrer = localStorage.getItem(STORAGE_KEYS.GOOGLE_PLAY_REFERRER) ?? ''
  if (!referrer.includes('utm_source=share')) {
    return referrer.includes('utm_source=h5') ? referrer.replaceAll(',', '&') : referrer
  }
  const parameters = referrer.replace(',', '&')
  // From 'utm_source=share,share_info=abc' the token is 'abc', after the comma has become &.
  const token = SHARE_INFO.exec(parameters)?.[1]
  if (!token) return parameters
  const shareInfo = await ShareInfoCodec.decrypt(token)
  // Encoding keeps & and = inside the JSON from splitting the parameters, and turns $ into %24,
  // which replace could otherwise read as a replacement pattern.
  return parameters.replace(token, encodeURIComponent(JSON.stringify(shareInfo)))
}

/**
 * These names become keys of the record, because the object is spread into it.
 */
type InstallOrigin = { isShared: boolean; appDownloadOrigin: string; aeoGroupingId: string }

/** Who or what brought the new user: a shared link, else an ad campaign. */
async function installOrigin(inviteToken: string): Promise<InstallOrigin> {
  // An invite token settles the origin alone; the stored referrer result is then not consulted.
  if (inviteToken) {
    const { type = '', aeoGroupingId = '' } = await ShareInfoCodec.decrypt(inviteToken)
    return { isShared: true, appDownloadOrigin: type, aeoGroupingId }
  }
  const { initUserRegisterData } = useUserBehaviorStore.getState()
  initUserRegisterData(localStorage.getItem(STORAGE_KEYS.REFERRER_DECODE_RESULT) ?? '')
  // The state is fetched again because the earlier snapshot does not show what
  // initUserRegisterData has just set.
  const { aeoGroupingId } = useUserBehaviorStore.getState()
  return { isShared: false, appDownloadOrigin: aeoGroupingId ? 'aeo' : 'none', aeoGroupingId }
}

export async function registerProperties(data: LoggerEvents['register']): Promise<EventProperties> {
  const { user_id, method, is_visitor } = data
  const inviter = encryptedSessionStorage.getItem<string>(SESSION_KEYS.INVITE) || ''
  // The page may be left, or the next label chosen, while the tokens are read.
  const { location } = dataWareHouse
  const { labelId, labelName } = tagContext()
  const [origin, referrer] = await Promise.all([installOrigin(inviter), readableReferrer()])

  const { aeoGroupingId, appDownloadOrigin } = origin
  useUserBehaviorStore.setState({ aeoGroupingId, appDownloadOrigin })
  // referralRegister is the user id when there is an inviter and '' otherwise. A stored 'a,b'
  // becomes the list ['a', 'b'] in ad_app_short_id.
  return {
    is_visitor,
    user_id,
    method,
    inviter,
    referralRegister: inviter && user_id,
    location,
    tag_name: labelName || 'none',
    tag_id: labelId || 'none',
    google_play_referrer: referrer,
    ...origin,
    ad_app_short_id: sessionStorage.getItem(SESSION_KEYS.AD_APP_SHORT_ID)?.split(',') ?? '',
  }
}
