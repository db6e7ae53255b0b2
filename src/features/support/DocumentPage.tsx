import { useRef } from 'react'
import type { PopupId } from '#/foundation/popupIds'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import styles from './FramePage.module.css'
import { makeLinksInert } from './makeLinksInert'

interface DocumentPageProps {
  popupId: PopupId
  title: string
  /** The path of one of our own plain pages. */
  src: string
}

/** Something to be read without leaving the client. */
export function DocumentPage({ popupId, title, src }: DocumentPageProps) {
  const frameRef = useRef<HTMLIFrameElement>(null)
  const goBack = usePopupBack(popupId, '/user')
  return (
    <main className={styles.page}>
      <Header title={title} onBack={goBack} />
      <iframe
        ref={frameRef}
        className={styles.frame}
        src={src}
        title={title}
        onLoad={() => makeLinksInert(frameRef.current)}
      />
    </main>
  )
}
