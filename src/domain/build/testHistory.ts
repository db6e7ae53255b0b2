import { promoteOptimizedImages } from '#/domain/runs/model/optimizedPairs'
import { useWorkListStore } from '#/domain/runs/works/useWorkListStore'
import { appBuildApi } from '#/foundation/api/appBuildApi'
import { dataOf } from '#/foundation/api/dataOf'
import { LogCategory, logger } from '#/foundation/log/logger'
import { useBuildStore } from './useBuildStore'

/** So many results of the open version stand beside the form at once. */
const SHOWN_RESULTS = 4

/** What test runs of the open app have made before, latest first. */
export async function loadTestHistory(): Promise<void> {
  const list = await loadPage('')
  const { versionId } = useBuildStore.getState()
  if (!list || list.length < SHOWN_RESULTS) return
  const current = list.filter(({ appVersionId }) => appVersionId === versionId)
  useWorkListStore.getState().setWorkListByType('result', current.slice(0, SHOWN_RESULTS))
}

/** Earlier ones. */
export async function loadMoreTestHistory(): Promise<void> {
  const { hasMore, lastValue } = useBuildStore.getState().genHistoryData
  if (hasMore) await loadPage(lastValue)
}

async function loadPage(lastValue: string) {
  const { appId } = useBuildStore.getState()
  try {
    const works = dataOf(await appBuildApi.getTempCreations(appId, lastValue))
    const state = useBuildStore.getState()
    // Another app is open by now, or somebody else has asked for the same page.
    if (state.appId !== appId || (lastValue && state.genHistoryData.lastValue !== lastValue)) return undefined
    const { workListMap, setWorkListByType } = useWorkListStore.getState()
    const list = promoteOptimizedImages(works.list)
    setWorkListByType('history', lastValue ? [...workListMap.history, ...list] : list)
    const { hasMore, lastValue: end } = works.page
    state.changeState({ genHistoryData: { hasMore: Boolean(hasMore), lastValue: end ?? '' } })
    return list
  } catch (error) {
    logger.error(LogCategory.APP_BUILD, 'Earlier test results could not be loaded', error)
    return undefined
  }
}
