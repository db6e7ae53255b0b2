import { useCreditsStore } from '#/account/useCreditsStore'
import { tracker } from '#/analytics/tracker'
import type { LiveApp } from '#/domain/apps/liveApps'
import type { Id } from '#/foundation/api/records/common'
import { fileExtension, isVideoFileName } from '#/foundation/media/mediaInfo'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { type DownloadRequest, downloadResult, reportDownload } from './downloadResult'
import { nativeDownloadImage, saveVideo } from './saveFile'

interface DownloadMediaOptions {
  app?: LiveApp
  origin?: string
  ability_name?: string
  user_scene?: string
  location?: string
  /** Closes the screen that asked, once the picture is saved. */
  close?: () => void
}

/** Saves what a post shows. Users without a plan choose between our mark and a plan; videos go without the mark. */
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

interface ChatbotResult {
  url?: string
  trackParam: { chatbot_id: Id; location: string }
}

/** Saves what a character has sent, without our mark. */
export async function downloadChatbotResult({ url, trackParam }: ChatbotResult): Promise<void> {
  if (!url) return
  const id = trackParam.chatbot_id
  const isVideo = isVideoFileName(url)
  const fileName = `${id}.${fileExtension(url) ?? (isVideo ? 'mp4' : 'png')}`
  const isSaved = await (isVideo ? saveVideo(id, fileName, url) : nativeDownloadImage(url, fileName))
  if (isSaved) tracker.action.chatbot_view_result_download(trackParam)
}
