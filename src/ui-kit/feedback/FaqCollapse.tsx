import type { ReactNode } from 'react'
import { platform } from '#/foundation/platform/platform'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './FaqCollapse.module.css'

interface FaqEntry {
  title: ReactNode
  content: ReactNode
}

interface FaqCollapseProps {
  data: FaqEntry[]
  /** Where the arrow stands on wide screens; phones have it at the end. */
  iconPositon?: 'left' | 'right'
}

/** Questions that open to their answers, several at a time if one likes. */
export function FaqCollapse({ data, iconPositon = 'left' }: FaqCollapseProps) {
  const isArrowFirst = !platform.isMobile && iconPositon === 'left'
  return (
    <div className={styles.list}>
      {data.map((entry, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: an entry is known by its place.
        <details key={index} className={styles.entry}>
          <summary className={classNames(styles.question, isArrowFirst && styles.arrowFirst)}>
            <span className={styles.title}>{entry.title}</span>
            <SvgIcon icon="base-arrowDonw" size={24} className={styles.arrow} />
          </summary>
          <div className={styles.answer}>{entry.content}</div>
        </details>
      ))}
    </div>
  )
}
