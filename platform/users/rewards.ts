/*
 * Books rewards and turns their rows into the records that clients receive. `grantReward` stores
 * the row and raises the free credits before it sends anything, so the balances announced last
 * include the reward. The record it sends comes from `showReward`, which also attaches what the
 * reward was for.
 */
import type { RewardRecord } from '#/foundation/api/records/plans'
import type { RewardRow, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { isPublished, showPublication } from '../show/showApp'
import { dateText } from '../util/clock'
import { localName } from './localName'
import { announceCredits } from './rights'

const GIFT = 200

/** Pays a reward into the free credits and tells the user. */
export function grantReward(
  platform: Platform,
  user: User,
  reward: Omit<RewardRow, 'id' | 'userId' | 'createDate'>,
) {
  // Only a reward with an expiry date starts with something left; any other gets 0, whatever its
  // value.
  const left = reward.expireDate ? reward.value : 0
  const row: RewardRow = { ...reward, left, id: platform.createId(), userId: user.id, createDate: dateText() }
  platform.world.rewards.unshift(row)
  user.credits.free += reward.value
  platform.realtime.send('market_base', user.id, 'market_assets_reward', showReward(platform, row))
  announceCredits(platform, user)
}

export function showReward(platform: Platform, row: RewardRow): RewardRecord {
  // `record` is a new object, so the reason set below does not reach the stored row.
  const { userId, appId, imageId, invitedId, left: _left, ...record } = row
  // Of all reasons only those of gifts are read by people.
  if (row.type === GIFT) record.reason = localName(row.reason ?? '')
  const app = appId ? platform.world.apps[appId] : undefined
  const image = imageId ? platform.world.images[imageId] : undefined
  const invited = platform.findUser(invitedId)
  // The first match decides: a published app, then an image, then the invited user. An app that is
  // not published falls through to the others.
  if (isPublished(app))
    return { ...record, resource: showPublication(platform, app, platform.findUser(userId)) }
  if (image) {
    const { id, appId: imageApp, appVersionId, image: file } = image
    return { ...record, resource: { id, appId: imageApp, appVersionId, image: file } }
  }
  if (!invited) return record
  const { id: inviteUserId, name: inviteUserName, image: inviteUserImage } = invited
  return { ...record, resource: { inviteUserId, inviteUserName, inviteUserImage } }
}
