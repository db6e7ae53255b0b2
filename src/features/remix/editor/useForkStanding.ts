import { isForkModified, useBuildStore } from '#/domain/forms/builder/useBuildStore'

/** Whether the open app differs from the one that it was copied from. */
export function useIsModified(): boolean {
  // The server knows of changes that were made on another device.
  return useBuildStore(({ appId, needTest }) => needTest || isForkModified(appId))
}

/** A picture is on its way, or its faces are being looked for: nothing else can begin. */
export function useIsBusy(): boolean {
  return useBuildStore(({ buildData }) =>
    buildData.some(
      item => (item.type === 'cnet' && item.isUploading) || (item.type === 'groupPhoto' && item.isProcessing),
    ),
  )
}
