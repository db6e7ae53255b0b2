import { settings } from '#/foundation/config/settings'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { BrandLogo } from '#/ui-kit/media/BrandLogo'
import styles from './PCFooter.module.css'

/** Pages elsewhere. One without an address is left out. */
const FOOTER_LINKS: { text: TextKey; url: string }[] = [
  { text: 'Footer_About_Us', url: settings.aboutUsUrl },
  { text: 'Footer_Contact_Us', url: settings.contactUsUrl },
]

/** The foot of the pages that visitors come to. */
export const PCFooter = () => (
  <footer className={styles.footer}>
    <BrandLogo height={24} />
    <nav className={styles.links}>
      {FOOTER_LINKS.filter(({ url }) => url).map(({ text, url }) => (
        <a key={text} href={url} target="_blank" rel="noreferrer">
          {i18n.get(text)}
        </a>
      ))}
      <button type="button" onClick={() => openStack(PopupId.PrivacyPolicy)}>
        {i18n.get('SupportPolicy_PrivacyPolicy_Link')}
      </button>
      <button type="button" onClick={() => openStack(PopupId.TermsOfService)}>
        {i18n.get('SupportPolicy_ServicesTerm_Link')}
      </button>
    </nav>
  </footer>
)
