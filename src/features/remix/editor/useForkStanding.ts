import { isForkModified, useBuildStore } from '#/domain/forms/builder/useBuildStore'
import { useWorkListStore } from '#/domain/runs/works/useWorkListStore'

/** Whether the open app differs from the one that it was copied from. */
export function useIsModified(): boolean {
  // This browser may not know of the change, but the server does: it asks for a test, or has its results.
  const hasWorks = useWorkListStore(
    ({ workListMap: { result, history } }) => result.length + history.length > 0,
  )
  return useBuildStore(({ appId, needTest }) => needTest || isForkModified(appId)) || hasWorks
}

/** A picture is on its way, or its faces are being looked for: nothing else can begin. */
export function useIsBusy(): boolean {
  return useBuildStore(({ buildData }) =>
    buildData.some(
      item => (item.type === 'cnet' && item.isUploading) || (item.type === 'groupPhoto' && item.isProcessing),
    ),
  )
}
