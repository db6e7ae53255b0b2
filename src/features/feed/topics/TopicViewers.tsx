/*
 * Puts an eye icon, the number as CompactNumber renders it and a translated word in one paragraph,
 * and keeps no state.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './TopicViewers.module.css'

/** How many have seen a topic. */
export function TopicViewers({ num }: { num: number }) {
  return (
    <p className={styles.viewers}>
      <SvgIcon icon="base-eye" size={16} />
      <CompactNumber num={num} /> {i18n.get('TopicList_Views_Placeholder')}
    </p>
  )
}
