import type { RewardRow, User, World } from '../keeping/World'
import { currentTime, timeOf } from '../util/clock'

/** Rewards of which something is left that will expire, the soonest first. */
function findExpiring({ rewards }: World, user: User): RewardRow[] {
  const own = rewards.filter(({ userId, left }) => userId === user.id && left)
  return own.sort((a, b) => timeOf(a.expireDate ?? '') - timeOf(b.expireDate ?? ''))
}

/** Takes back what nobody has spent in time. */
export function dropExpiredCredits(world: World, user: User) {
  for (const reward of findExpiring(world, user)) {
    if (timeOf(reward.expireDate ?? '') > currentTime()) return
    user.credits.free = Math.max(0, user.credits.free - (reward.left ?? 0))
    reward.left = 0
  }
}

/** Of the free credits those that expire first are spent first. */
export function spendExpiringCredits(world: World, user: User, spent: number) {
  let rest = spent
  for (const reward of findExpiring(world, user)) {
    const part = Math.min(rest, reward.left ?? 0)
    reward.left = (reward.left ?? 0) - part
    rest -= part
  }
}
