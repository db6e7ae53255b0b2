import { useStore } from 'zustand'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import styles from './downloadPlugins.module.css'
import { type DownloadRequest, downloadResult } from './downloadResult'
import { videoDownloadQueueStore } from './videoDownloadQueueStore'

interface DownloadPluginProps {
  onDownload?: () => void
  isDownloading?: boolean
}

/** A button over the picture of a viewer. Pressing it does not close the viewer. */
function DownloadPlugin({ onDownload, isDownloading }: DownloadPluginProps) {
  return (
    <Button
      type="shadow"
      size="xlarge"
      icon="base-download"
      aria-label={i18n.get('Business_Download_Action')}
      className={styles.button}
      loading={isDownloading}
      onClick={event => {
        event.stopPropagation()
        onDownload?.()
      }}
    />
  )
}

/** Saves the picture that the viewer shows. */
export function ImageDownloadPlugin({ downloadImageParams }: { downloadImageParams: DownloadRequest }) {
  return <DownloadPlugin onDownload={() => downloadResult(downloadImageParams)} />
}

/** Saves the result of a task in the task's own way. */
export const ResultDownloadPlugin = ({ onDownload }: { onDownload?: () => void }) => (
  <DownloadPlugin onDownload={onDownload} />
)

/** Saves a video, and turns while the host is busy with the one of this id. */
export function VideoDownloadPlugin({ id, onDownload }: { id: Id; onDownload: () => void }) {
  const isDownloading = useStore(videoDownloadQueueStore, ({ videoDownloadQueue }) =>
    videoDownloadQueue.some(download => download.id === id && download.isLoading),
  )
  return <DownloadPlugin onDownload={onDownload} isDownloading={isDownloading} />
}
