import { useBuildStore } from '#/domain/build/useBuildStore'

/** A picture is on its way, or its faces are being looked for: nothing else can begin. */
export function useIsBusy(): boolean {
  return useBuildStore(({ buildData }) =>
    buildData.some(
      item => (item.type === 'cnet' && item.isUploading) || (item.type === 'groupPhoto' && item.isProcessing),
    ),
  )
}
