import { useCreditsStore } from '#/account/useCreditsStore'
import type { LiveApp } from '#/domain/apps/liveApps'
import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { type DownloadRequest, downloadResult, reportDownload } from './downloadResult'

interface DownloadMediaOptions {
  app?: LiveApp
  origin?: string
  ability_name?: string
  user_scene?: string
  location?: string
  /** Closes the screen that asked, once the picture is saved. */
  close?: () => void
}

/** Saves what a post shows. Who has no plan chooses between our mark and a plan; videos go without the mark. */
export async function downloadMedia(
  imageSrc: string,
  imageId: Id,
  withoutWatermark: boolean,
  { app, close, ...facts }: DownloadMediaOptions = {},
): Promise<void> {
  const request: DownloadRequest = { imageSrc, imageId, trackParam: { app_id: app?.id, ...facts } }
  const isUnmarked = withoutWatermark || useCreditsStore.getState().userBenefits.noWatermark
  if (isUnmarked || imageSrc.endsWith('.mp4')) {
    await downloadResult({ ...request, app, withoutWatermark: true })
    return
  }
  openStack(PopupId.DownloadPopup, {
    onClickNoWM: () => reportDownload(request, { isVideo: false, hasMark: false }),
    onClickWM: async () => {
      await downloadResult(request)
      close?.()
    },
  })
}
