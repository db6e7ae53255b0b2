import { isForkModified, useBuildStore } from '#/domain/build/useBuildStore'
import { useWorkListStore } from '#/domain/runs/works/useWorkListStore'

/** Whether the open app differs from the one that it was copied from. */
export function useIsModified(): boolean {
  // This browser may not know of the change, but the server does: it asks for a test, or has its results.
  const hasWorks = useWorkListStore(
    ({ workListMap: { result, history } }) => result.length + history.length > 0,
  )
  return useBuildStore(({ appId, needTest }) => needTest || isForkModified(appId)) || hasWorks
}
