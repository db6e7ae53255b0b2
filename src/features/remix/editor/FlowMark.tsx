import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './EditArea.module.css'

/** What stands below it follows from what stands above. */
export const FlowMark = () => <SvgIcon icon="base-arrowDonw" size={22} className={styles.flowMark} />
