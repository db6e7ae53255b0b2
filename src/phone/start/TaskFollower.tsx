import { useEffect } from 'react'
import { videoDownloadQueueStore } from '#/domain/share/videoDownloadQueueStore'
import { RunEndStatus } from '#/features/generation/tasks/RunEndStatus'
import { useTaskBootstrap } from '#/features/generation/tasks/useTaskBootstrap'
import { useTaskNotifySocket } from '#/features/generation/tasks/useTaskNotifySocket'
import { VideoFinishNotice } from '#/features/generation/tasks/VideoFinishNotice'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { Toast } from '#/foundation/util/Toast'

/** Keeps the user's tasks up to date for the life of the page, and tells of what is finished or saved. */
export function TaskFollower() {
  useTaskBootstrap()
  useTaskNotifySocket()
  useEffect(answerDownloads, [])
  return (
    <>
      <RunEndStatus />
      <VideoFinishNotice />
    </>
  )
}

/** The host says when it has saved a video. It names the file, whose name is the video's id. */
function answerDownloads() {
  if (!platform.isInApp) return
  window.videoDownload = {
    callback(fileName, isSuccess) {
      const [id] = fileName.split('.')
      const { removeVideoDownload, stopVideoDownload } = videoDownloadQueueStore.getState()
      if (!isSuccess) {
        stopVideoDownload(id)
        Toast.error(i18n.get('Video_Download_Timeout_Toast'))
        return
      }
      removeVideoDownload(id)
      Toast.success(i18n.get('Video_Save_To_Album_Toast'))
    },
  }
}
