import type { DateText, Id } from '#/foundation/api/records/common'
import type { CreatorDay } from '#/foundation/api/records/posts'
import { seedOf } from '../keeping/ids'
import type { CreatorGains, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { listPublicApps } from '../show/showApp'
import { currentTime, DAY_MS, dayText, timeOf } from '../util/clock'

const DAYS = 7
const NOTHING: CreatorGains = { newRunCnt: 0, newFansCnt: 0, newLikedCnt: 0 }

/** Remembers for a creator's own page what somebody here has brought them, or taken back. */
export function noteGain({ world }: Platform, creatorId: Id, gain: keyof CreatorGains, count: number) {
  world.gains[creatorId] ??= {}
  const days = world.gains[creatorId]
  const today = dayText()
  days[today] = { ...NOTHING, ...days[today] }
  days[today][gain] += count
}

/** The last days of a creator: what happened here, and for those who are known outside, what happened there. */
export function listCreatorDays(platform: Platform, creator: User): CreatorDay[] {
  const { gains } = platform.world
  const usual = guessUsualDay(platform, creator)
  return Array.from({ length: DAYS }, (_, index) => {
    const dt = dayText(currentTime() - (DAYS - 1 - index) * DAY_MS)
    const happened = gains[creator.id]?.[dt] ?? NOTHING
    const count = (gain: keyof CreatorGains) => {
      const mood = 0.6 + (seedOf(`${creator.id}${dt}${gain}`) % 80) / 100
      return happened[gain] + Math.round(usual[gain] * mood)
    }
    return {
      dt,
      newRunCnt: count('newRunCnt'),
      newFansCnt: count('newFansCnt'),
      newLikedCnt: count('newLikedCnt'),
    }
  })
}

/** What had come together before the world opened goes on as it came. */
function guessUsualDay(platform: Platform, { id, createDate, otherFollowers }: User): CreatorGains {
  const { openedAt } = platform.world
  const daysSince = (date: DateText) => Math.max(DAYS, (openedAt - timeOf(date)) / DAY_MS)
  const usual = { ...NOTHING, newFansCnt: otherFollowers / daysSince(createDate) }
  for (const { userId, publication } of listPublicApps(platform)) {
    if (userId !== id || timeOf(publication.publishDate) > openedAt) continue
    const days = daysSince(publication.publishDate)
    usual.newRunCnt += publication.useTotal / days
    usual.newLikedCnt += publication.favoriteTotal / days
  }
  return usual
}
