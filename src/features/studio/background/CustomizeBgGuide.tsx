import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'
import styles from './CustomizeBgGuide.module.css'
import beach from './pictures/background-beach.webp'
import room from './pictures/background-window.webp'

/** What the strength of a prompt does beside a picture. */
export const CustomizeBgGuide = () => (
  <DialogContent
    title={i18n.get('Background_Edit_Intensity')}
    actions={
      <Button size="large" block onClick={() => popStack(PopupId.CustomizeBgGuide)}>
        {i18n.get('Background_Insensity_Guide_OK')}
      </Button>
    }
  >
    <div className={styles.examples}>
      <figure>
        <img src={room} alt="" />
        <figcaption>{i18n.getHtml('Background_Intensity_Guide_Low')}</figcaption>
      </figure>
      <figure>
        <img src={beach} alt="" />
        <figcaption>{i18n.getHtml('Background_Intensity_Guide_High')}</figcaption>
      </figure>
    </div>
  </DialogContent>
)
