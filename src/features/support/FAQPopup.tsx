import { useRef } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { PopupId } from '#/foundation/popupIds'
import { usePopupBack } from '#/mobile/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import styles from './FramePage.module.css'
import { makeLinksInert } from './makeLinksInert'

/** Questions and answers, to be read without leaving the client. */
export function FAQPopup() {
  const frameRef = useRef<HTMLIFrameElement>(null)
  const goBack = usePopupBack(PopupId.FAQPopup, '/user')
  return (
    <main className={styles.page}>
      <Header title={i18n.get('FAQ_Title')} onBack={goBack} />
      <iframe
        ref={frameRef}
        className={styles.frame}
        src={localizePath('/faq')}
        title={i18n.get('FAQ_Title')}
        onLoad={() => makeLinksInert(frameRef.current)}
      />
    </main>
  )
}
