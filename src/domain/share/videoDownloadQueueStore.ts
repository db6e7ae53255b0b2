import { create } from 'zustand'
import type { Id } from '#/foundation/api/records/common'
import { platform } from '#/foundation/platform/platform'

type VideoDownload = { id: Id; isLoading: boolean }
type VideoDownloadQueue = {
  videoDownloadQueue: VideoDownload[]
  addVideoDownload: (id: Id) => void
  /** The host could not save it. */
  stopVideoDownload: (id: Id) => void
  /** The host has saved it. */
  removeVideoDownload: (id: Id) => void
}

/** Videos that the host is saving. A browser saves them by itself, so there the list stays empty. */
export const videoDownloadQueueStore = create<VideoDownloadQueue>()(set => {
  const change = (update: (queue: VideoDownload[]) => VideoDownload[]) => {
    if (platform.isInApp) set(state => ({ videoDownloadQueue: update(state.videoDownloadQueue) }))
  }
  const setLoading = (queue: VideoDownload[], id: Id, isLoading: boolean) =>
    queue.map(download => (download.id === id ? { id, isLoading } : download))

  return {
    videoDownloadQueue: [],
    addVideoDownload: id =>
      change(queue =>
        queue.some(download => download.id === id)
          ? setLoading(queue, id, true)
          : [...queue, { id, isLoading: true }],
      ),
    stopVideoDownload: id => change(queue => setLoading(queue, id, false)),
    removeVideoDownload: id => change(queue => queue.filter(download => download.id !== id)),
  }
})
