import type { ReactNode } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { BrandLogo } from '#/ui-kit/media/BrandLogo'
import styles from './PageFooter.module.css'
import { openStack } from './popupStack'

interface PageFooterProps {
  title: string
  text: string
  /** Buttons for whoever has read this far. */
  children: ReactNode
  /** Takes the place of the logo and the links. */
  foot?: ReactNode
}

/** The last word of a page that visitors come to, and what stands below every one of them. */
export function PageFooter({ title, text, children, foot }: PageFooterProps) {
  return (
    <footer className={styles.footer}>
      <h2 className={styles.title}>{title}</h2>
      <p className={styles.text}>{text}</p>
      <div className={styles.buttons}>{children}</div>
      {foot ?? <Foot />}
    </footer>
  )
}

const Foot = () => (
  <>
    <BrandLogo height={32} />
    <nav className={styles.links}>
      <button type="button" onClick={() => openStack(PopupId.PrivacyPolicy)}>
        {i18n.get('SupportPolicy_PrivacyPolicy_Link')}
      </button>
      <button type="button" onClick={() => openStack(PopupId.TermsOfService)}>
        {i18n.get('SupportPolicy_ServicesTerm_Link')}
      </button>
    </nav>
  </>
)
