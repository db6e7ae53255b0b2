/*
 * Asks for apps similar to the given one and hands them out only if several conditions hold:
 * platform and user are checked before the request, test group and number of apps after it.
 */
import { useEffect, useState } from 'react'
import { useIsOtherUser } from '#/account/greenContentRules'
import { useCreditsStore } from '#/account/useCreditsStore'
import type { ApplicationId } from '#/foundation/api/records/common'
import type { SimilarStyles } from '#/foundation/api/records/tasks'
import { taskPendApi } from '#/foundation/api/taskPendApi'
import { platform } from '#/foundation/platform/platform'

const MIN_APPS = 3
const TEST_GROUPS: SimilarStyles['abTestGroup'][] = ['TestA', 'TestB']

/** Apps to look at while one waits for a result of this one; nothing for those who are not in the test. */
export function useSimilarApps(appId: ApplicationId | undefined): SimilarStyles | undefined {
  const hasRight = useCreditsStore(state => state.userBenefits.noWatermark)
  const isRestricted = useIsOtherUser()
  // Undefined here means no request, and it also hides an earlier answer below.
  const askFor = platform.isInApp && hasRight && !isRestricted ? appId : undefined
  const [found, setFound] = useState<{ appId: ApplicationId; similar: SimilarStyles }>()

  useEffect(() => {
    if (!askFor) return
    let isCurrent = true
    taskPendApi.getSimilarStyleRecommend(askFor).then(
      ({ data }) => isCurrent && data && setFound({ appId: askFor, similar: data }),
      // One waits as well without them.
      () => {},
    )
    return () => {
      isCurrent = false
    }
  }, [askFor])

  // After a change from app A to app B, A's answer is still in state until B's arrives; comparing
  // the ids keeps it from being shown for B.
  if (!found || found.appId !== askFor) return undefined
  const { similar } = found
  const isInTest = TEST_GROUPS.includes(similar.abTestGroup)
  return isInTest && similar.recommends.length >= MIN_APPS ? similar : undefined
}
