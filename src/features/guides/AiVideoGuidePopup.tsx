import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './guides.module.css'

/** Presents AI videos before the first one is made. The caller's action closes it and opens the editor. */
export function AiVideoGuidePopup({ handleButtonClick }: { handleButtonClick: () => void }) {
  return (
    <section className={styles.sheet}>
      <div className={styles.film} aria-hidden>
        <i />
        <i />
        <i />
        <SvgIcon icon="base-play" size={40} />
      </div>
      <h2 className={styles.title}>{i18n.get('Genvideo_Header_Title')}</h2>
      <p className={styles.text}>{i18n.get('Genvideo_Guide_Desc')}</p>
      <Button block size="large" onClick={handleButtonClick}>
        {i18n.get('Genvideo_Guide_Button')}
      </Button>
    </section>
  )
}
