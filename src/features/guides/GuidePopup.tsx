/*
 * Explains in two steps how to add the app to the home screen, fitted to the device. The pictures
 * follow the operating system and the text of the first step follows the browser, so the two
 * choices are independent.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './guides.module.css'

/** How to put the client on the home screen in browsers that don't offer it themselves. */
export function GuidePopup() {
  // Chrome on iOS, for example, gets the share and plus icons of iOS together with text 1A, while
  // another browser there gets the same icons with text 1B.
  const isChrome = platform.browserFamily() === 'Chrome'
  return (
    <DialogContent title={i18n.get('AddHomescreen_Panel_Title')}>
      <p className={styles.lead}>{i18n.getHtml('AddHomescreen_Panel_Describe')}</p>
      <ol className={styles.steps}>
        <li>
          <span className={styles.step}>
            <SvgIcon icon={platform.isIos ? 'base-share' : 'base-more'} size={28} />
          </span>
          <div>
            <h3>{i18n.get('AddHomescreen_Panel_Subtitle1')}</h3>
            <p>
              {i18n.get(isChrome ? 'AddHomescreen_Panel_Subdescribe1A' : 'AddHomescreen_Panel_Subdescribe1B')}
            </p>
          </div>
        </li>
        <li>
          <span className={styles.step}>
            <SvgIcon icon={platform.isIos ? 'base-plus' : 'base-install'} size={28} />
          </span>
          <div>
            <h3>{i18n.get('AddHomescreen_Panel_Subtitle2')}</h3>
            <p>{i18n.get('AddHomescreen_Panel_Subdescribe2')}</p>
          </div>
        </li>
      </ol>
    </DialogContent>
  )
}
