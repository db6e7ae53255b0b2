import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Header } from '#/ui-kit/controls/Header'
import styles from './FramePage.module.css'
import { readFrameUrl } from './model/readFrameUrl'

export interface IFramePopupProps {
  src: string
  title: string
}

/** Another page inside the client, with a way back. */
export function IFramePopup({ src, title }: IFramePopupProps) {
  const frame = readFrameUrl(src)
  return (
    <main className={styles.page}>
      <Header title={title} onBack={() => popStack(PopupId.IFramePopup)} />
      {frame && (
        <iframe
          className={styles.frame}
          src={frame.url}
          title={title}
          allowFullScreen
          // A page from elsewhere may run, but never as a part of ours.
          sandbox={
            frame.isOwn ? undefined : 'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox'
          }
        />
      )}
    </main>
  )
}
