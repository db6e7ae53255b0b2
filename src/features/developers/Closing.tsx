import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { BrandLogo } from '#/ui-kit/media/BrandLogo'
import { apiDocsUrl, openApiDocs } from './apiDocs'
import styles from './Closing.module.css'

/** The last word of the page, and what stands below every page of ours. */
export function Closing({ onStart }: { onStart: () => void }) {
  const docs = apiDocsUrl()
  return (
    <footer className={styles.closing}>
      <h2 className={styles.title}>{i18n.get('Commercial_PlanB_Banner_Title_Description')}</h2>
      <p className={styles.text}>{i18n.get('Commercial_PlanB_Banner_Description')}</p>
      <div className={styles.buttons}>
        <Button size="large" onClick={onStart}>
          {i18n.get('Commercial_PlanB_Banner_CTA_Start_Button')}
        </Button>
        {docs && (
          <Button type="outline" size="large" onClick={openApiDocs}>
            {i18n.get('Commercial_PlanB_Banner_CTA_Documents_Button')}
          </Button>
        )}
      </div>
      <BrandLogo height={32} />
      <nav className={styles.links}>
        <button type="button" onClick={() => openStack(PopupId.PrivacyPolicy)}>
          {i18n.get('SupportPolicy_PrivacyPolicy_Link')}
        </button>
        <button type="button" onClick={() => openStack(PopupId.TermsOfService)}>
          {i18n.get('SupportPolicy_ServicesTerm_Link')}
        </button>
      </nav>
    </footer>
  )
}
