/*
 * Saves a picture or video from a chat under the character's id and reports it only when the
 * saving succeeded; without a url it does nothing.
 */
import { tracker } from '#/analytics/tracker'
import type { Id } from '#/foundation/api/records/common'
import { fileExtension, isVideoFileName } from '#/foundation/media/mediaInfo'
import { nativeDownloadImage } from './saveFile'
import { saveVideo } from './saveVideo'

interface ChatbotResult {
  url?: string
  trackParam: { chatbot_id: Id; location: string }
}

/** Saves what a character has sent, without our mark. */
export async function downloadChatbotResult({ url, trackParam }: ChatbotResult): Promise<void> {
  if (!url) return
  const id = trackParam.chatbot_id
  const isVideo = isVideoFileName(url)
  // An extension found in the url wins; otherwise id 12 gives 12.mp4 for a video and 12.png for a
  // picture.
  const fileName = `${id}.${fileExtension(url) ?? (isVideo ? 'mp4' : 'png')}`
  const isSaved = await (isVideo ? saveVideo(id, fileName, url) : nativeDownloadImage(url, fileName))
  if (isSaved) tracker.action.chatbot_view_result_download(trackParam)
}
