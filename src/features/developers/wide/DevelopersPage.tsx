/*
 * Sets the developer sections into the frame of the wide page, passing on the screen's `target`
 * and giving them the footer to place.
 */
import type { PopupId } from '#/foundation/popupIds'
import type { ScreenParams } from '#/navigation/ScreenParams'
import { PCFooter } from '#/wide-kit/PCFooter'
import { DeveloperSections } from '../DeveloperSections'
import styles from './DevelopersPage.module.css'

export const DevelopersPage = ({ target }: ScreenParams[PopupId.DevelopersPage]) => (
  <div className={styles.page}>
    <div className={styles.content}>
      <DeveloperSections target={target} foot={<PCFooter />} />
    </div>
  </div>
)
