/*
 * Makes up a post's review figures from its stored hearts and runs, varied by a seed from its id,
 * and gives other viewers an empty object.
 */
import type { ReviewInfo } from '#/foundation/api/records/tasks'
import { seedOf } from '../keeping/ids'
import type { PostRow, User } from '../keeping/World'

const REVIEWER = 70
const MANY_LIKES = 45

/** A post's last 30 days, for reviewers only: figures that fit its hearts and runs. */
export function reviewPost(
  { id, likeTotal, useTotal }: PostRow,
  viewer: User | undefined,
): Partial<ReviewInfo> {
  if (!viewer?.whiteType.includes(REVIEWER)) return {}
  const luck = seedOf(id)
  const exposures = likeTotal * (18 + (luck % 23)) + useTotal * 9
  // A percentage with one decimal: 18 of 216 gives 83 / 10 = 8.3. The minimum of 1 makes it 0
  // instead of NaN without exposures.
  const share = (part: number) => Math.round((part / Math.max(1, exposures)) * 1000) / 10
  return {
    exposureCountLast30Days: exposures,
    totalGenerationCountLast30Days: useTotal,
    exposureClickRateLast30Days: share(likeTotal + useTotal * 2),
    exposureGenerationRateLast30Days: share(useTotal),
    aestheticsScore: 5 + (luck % 50) / 10,
    recommendStatus: likeTotal > MANY_LIKES ? 1 : 0,
    weightStatus: luck % 8 ? 0 : 1,
    publishStatus: 10,
  }
}
