import { useEffect } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { tellOfPublishing } from '#/domain/build/unheardPublishing'
import { useShowChatbot } from '#/domain/chats/useShowChatbot'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import { followUnreadMessages } from '#/domain/people/unreadMessages'
import { videoDownloadQueueStore } from '#/domain/share/videoDownloadQueueStore'
import { followRewards } from '#/features/commerce/rewards/checkIn/followRewards'
import { RunEndStatus } from '#/features/generation/tasks/RunEndStatus'
import { loadUserTasks, useTaskBootstrap } from '#/features/generation/tasks/useTaskBootstrap'
import { useTaskNotifySocket } from '#/features/generation/tasks/useTaskNotifySocket'
import { VideoFinishNotice } from '#/features/generation/tasks/VideoFinishNotice'
import { ImagePreviewer } from '#/features/viewer/ImagePreviewer'
import { env } from '#/foundation/config/env'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { platform } from '#/foundation/platform/platform'
import { socketClient } from '#/foundation/realtime/socketClient'
import { Toast } from '#/foundation/util/Toast'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import { forEachUser, type Undo } from './runSteps'
import { trackContentEvents } from './trackContentEvents'

const TestAids = createLazyComponent(() => import('#/features/testing/TestAids'))

trackContentEvents()

/** What features keep ready over all screens. It loads once the first screen is there. */
export default function FeatureRoutines() {
  useEffect(watchVisibility, [])
  useEffect(() => forEachUser(followUnreadMessages), [])
  useEffect(() => forEachUser(followRewards), [])
  useEffect(() => forEachUser(userId => void tellOfPublishing(userId).catch(() => {})), [])
  useEffect(() => void imageHistoryStore.getState().updateImageHistory(), [])
  return (
    <>
      <TaskFollower />
      <ChatFollower />
      <ImagePreviewer />
      {env.devToolsEnabled && <TestAids />}
    </>
  )
}

/** Phones cut the connection of an app in the background; back in front, it learns what it has missed. */
function watchVisibility(): Undo | undefined {
  if (!platform.isInApp) return undefined
  const follow = () => {
    if (document.visibilityState !== 'visible') return
    if (!socketClient.isConnected()) void socketClient.recreateSocket()
    if (useUserStore.getState().getIsLogin()) void loadUserTasks()
  }
  document.addEventListener('visibilitychange', follow)
  return () => document.removeEventListener('visibilitychange', follow)
}

/** Keeps the user's tasks up to date for the life of the page, and tells of what is finished or saved. */
function TaskFollower() {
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

const loadChats = () => import('#/features/chatbot/store/followChats')
const logLostChats = (error: unknown) =>
  logger.error(LogCategory.BUSINESS_ERROR, 'The chats could not be loaded', error)

/** Keeps the conversations with characters up to date, for those who have them. */
function ChatFollower() {
  const isShown = useShowChatbot()
  useEffect(() => {
    if (!isShown) return
    let undo: Undo | undefined
    let isOver = false
    loadChats().then(({ followChats }) => {
      if (!isOver) undo = forEachUser(followChats)
    }, logLostChats)
    return () => {
      isOver = true
      undo?.()
    }
  }, [isShown])
  return null
}
