/*
 * Shows a legal page of the brand in a frame under a header with a way back. The address is the
 * brand's route followed by the document's name, and once the page has loaded its links are made
 * inert.
 */
import { useRef } from 'react'
import { makeLinksInert } from '#/features/support/makeLinksInert'
import { brandConfig } from '#/foundation/config/brandConfig'
import type { PopupId } from '#/foundation/popupIds'
import { usePopupBack } from '#/mobile/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import styles from './PolicyPage.module.css'

export interface PolicyPageProps {
  popupId: PopupId
  title: string
  document: 'privacy-policy' | 'privacy-terms'
}

/** One of the brand's legal pages, to be read without leaving the app. */
export function PolicyPage({ popupId, title, document }: PolicyPageProps) {
  // In this component `document` is the name of the page to show, not the browser's global of that
  // name.
  const closePage = usePopupBack(popupId, '/user')
  // Empty until the frame is mounted; the load handler reads it later, when the frame is there.
  const frameRef = useRef<HTMLIFrameElement>(null)

  return (
    <main className={styles.page}>
      <Header title={title} onBack={closePage} />
      <iframe
        ref={frameRef}
        className={styles.frame}
        src={`${brandConfig.brandRoute}/${document}`}
        title={title}
        onLoad={() => makeLinksInert(frameRef.current)}
      />
    </main>
  )
}
