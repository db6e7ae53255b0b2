import { useEffect, useState } from 'react'
import { getDefaultGreenLabel, useIsOtherUser } from '#/account/greenContentRules'
import { COUNTRY_IDS } from '#/account/model/countryIds'
import { useUserStore } from '#/account/useUserStore'
import { UserOrigin, useUserOriginStore } from '#/analytics/visitor/useUserOriginStore'
import { isFaceSwapLabel, withAllLabel } from '#/domain/apps/model/labels'
import { dataOf } from '#/foundation/api/dataOf'
import { LabelType, publicationApi } from '#/foundation/api/publicationApi'
import type { Label } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { feConfig } from '#/foundation/config/feConfig'
import { LogCategory, logger } from '#/foundation/log/logger'
import { platform } from '#/foundation/platform/platform'

/** Here the app has no feed of everything: people begin with the first label. */
const LABELLED_COUNTRIES: Id[] = [COUNTRY_IDS.indonesia, COUNTRY_IDS.philippines, COUNTRY_IDS.fourth]

function useShowAllLabel(): boolean {
  const isRestricted = useIsOtherUser()
  const countryId = useUserStore(({ userState }) => userState.curReqInfo?.countryId ?? '')
  return !platform.isInApp || isRestricted || !LABELLED_COUNTRIES.includes(countryId)
}

async function fetchLabels(isRestricted: boolean): Promise<Label[]> {
  try {
    const { list } = dataOf(await publicationApi.getAppsLabels(LabelType.app))
    // Only labels of the full catalogue carry a `packageType`; of the others not all are for everybody.
    const isWhole = list[0]?.packageType !== undefined
    const isAllowed = ({ id }: Label) => feConfig.labelBlock.labelWhiteList.includes(id)
    const labels = isRestricted && !isWhole ? list.filter(isAllowed) : list
    // Nothing loads face-swap templates into the feed yet.
    return labels.filter(({ id }) => id !== getDefaultGreenLabel() && !isFaceSwapLabel(id))
  } catch (error) {
    logger.error(LogCategory.BUSINESS_ERROR, 'The labels of the feed could not be loaded', error)
    return []
  }
}

/** The labels by which the feed can be narrowed down; none when they could not be loaded. */
export function useAppLabels() {
  const isRestricted = useIsOtherUser()
  const isOriginKnown = useUserOriginStore(({ userType }) => userType !== UserOrigin.UNKNOWN_USER)
  const hasAllLabel = useShowAllLabel()
  const [attempt, setAttempt] = useState(0)
  const [known, setKnown] = useState<Label[]>()
  const isDue = isOriginKnown || !platform.isInApp

  useEffect(() => {
    if (!isDue) return
    let isCurrent = true
    void fetchLabels(isRestricted).then(labels => isCurrent && setKnown(labels))
    return () => {
      isCurrent = false
    }
  }, [isDue, isRestricted, attempt])

  const labels = known ?? []
  return {
    labels: hasAllLabel && labels.length > 0 ? withAllLabel(labels) : labels,
    hasAllLabel,
    /** They have come, or they won't. */
    isSettled: known !== undefined,
    reload: () => setAttempt(attempt + 1),
  }
}
