/*
 * Shows a fixed notice made of translated texts: an opening that names the product, two reasons,
 * and two steps for getting in touch. It takes no props, keeps no state and renders no button, so
 * nothing in it closes the page.
 */
import { brandConfig } from '#/foundation/config/brandConfig'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { BrandLogo } from '#/ui-kit/media/BrandLogo'
import styles from './AccountSuspensionPopup.module.css'

/** Says why the account or device is barred and how to ask for another look. There is no way past it. */
export function AccountSuspensionPopup() {
  // The address comes from the brand's resources and is put into the first step as `email`, which
  // keeps it out of the translations. The product name reaches the opening text in the same way,
  // as `orvo`.
  const email = brandResources.text.Vavuze_Contact_Email
  return (
    <main className={styles.page}>
      <h1 className={styles.title}>{i18n.get('Suspension_Notice_Title')}</h1>
      <p>{i18n.getHtml('Suspension_Notice_Begin', { orvo: brandConfig.productName })}</p>

      <h2 className={styles.subtitle}>{i18n.get('Suspension_Notice_Subtitle1')}</h2>
      <ul className={styles.reasons}>
        <li>{i18n.get('Suspension_Notice_Desc_1_1')}</li>
        <li>{i18n.get('Suspension_Notice_Desc_1_2')}</li>
      </ul>

      <h2 className={styles.subtitle}>{i18n.get('Suspension_Notice_Subtitle2')}</h2>
      <p>{i18n.get('Suspension_Notice_Desc_2')}</p>
      <ol className={styles.steps}>
        <li>{i18n.get('Suspension_Notice_Desc_2_1_new', { email })}</li>
        <li>{i18n.get('Suspension_Notice_Desc_2_2')}</li>
      </ol>
      <BrandLogo className={styles.logo} />
    </main>
  )
}
