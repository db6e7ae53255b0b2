/*
 * Shows the FAQ, the terms and the privacy policy, each as a page in a frame under a header with a
 * way back. The three popups only choose an id, a title and a path, and one shared view does the
 * rest. When the frame has loaded, that view reaches into its document and disables the links,
 * which works only for pages of the same origin.
 */
import { useRef } from 'react'
import { brandConfig } from '#/foundation/config/brandConfig'
import { i18n } from '#/foundation/i18n/i18n'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { LogCategory, logger } from '#/foundation/log/logger'
import { PopupId } from '#/foundation/popupIds'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import styles from './FramePage.module.css'

/**
 * This path goes through `localizePath`, while the two legal pages below are found under the
 * brand's route.
 */
export function FAQPopup() {
  return <DocumentPage popupId={PopupId.FAQPopup} title={i18n.get('FAQ_Title')} src={localizePath('/faq')} />
}

export function TermsOfService() {
  return (
    <DocumentPage
      popupId={PopupId.TermsOfService}
      title={i18n.get('SupportPolicy_ServicesTerm_Link')}
      src={`${brandConfig.brandRoute}/privacy-terms`}
    />
  )
}

export function PrivacyPolicy() {
  return (
    <DocumentPage
      popupId={PopupId.PrivacyPolicy}
      title={i18n.get('SupportPolicy_PrivacyPolicy_Link')}
      src={`${brandConfig.brandRoute}/privacy-policy`}
    />
  )
}

interface DocumentPageProps {
  popupId: PopupId
  title: string
  /** The path of one of our own plain pages. */
  src: string
}

/** Something to be read without leaving the client. */
function DocumentPage({ popupId, title, src }: DocumentPageProps) {
  // Lets the load handler reach the frame element, whose document is replaced with each load.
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

/** A link in a frame would lead away with no way back. Pages from elsewhere can't be reached and keep theirs. */
function makeLinksInert(frame: HTMLIFrameElement | null): void {
  // Null for a page of another origin, as browsers don't hand out its document.
  const content = frame?.contentDocument
  if (!content) {
    logger.error(LogCategory.BASIC, 'The page in the frame cannot be reached, its links stay live')
    return
  }
  for (const link of content.querySelectorAll('a')) {
    // This stops mouse and touch only. A focused link can still be followed with the Enter key,
    // which fires a click, so the listener below is needed too.
    link.style.pointerEvents = 'none'
    link.addEventListener('click', event => event.preventDefault())
  }
}
