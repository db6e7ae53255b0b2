import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import styles from './EmptyPreview.module.css'

/** Stands in the preview while people could fill in nothing. */
export const EmptyPreview = () => (
  <div className={styles.empty}>
    <span className={styles.pictures} aria-hidden>
      <img src={brandResources.image.Pemby_App_Empty} alt="" />
      <img src={brandResources.image.Pemby_Peeking} alt="" />
    </span>
    <h3 className={styles.title}>{i18n.get('Build_BuildPage_PreviewApp_Placeholder1')}</h3>
    <p>
      {i18n.get('Build_BuildPage_PreviewApp_Placeholder2')}
      <br />
      {i18n.get('Build_BuildPage_PreviewApp_Placeholder3')}
    </p>
  </div>
)
