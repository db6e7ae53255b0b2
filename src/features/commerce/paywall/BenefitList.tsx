import { Children, type ReactNode } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './BenefitList.module.css'

interface BenefitListProps {
  benefits: ReactNode[]
  /** So many of them stand out; the rest is quieter. Without it all are alike. */
  strongCount?: number
  className?: string
}

/** What a plan brings, a tick before each line. */
export function BenefitList({ benefits, strongCount, className }: BenefitListProps) {
  return (
    <ul className={classNames(styles.list, strongCount !== undefined && styles.ranked, className)}>
      {Children.map(benefits, (benefit, index) => (
        <li className={index >= (strongCount ?? benefits.length) ? styles.quiet : undefined}>
          <span className={styles.tick}>
            <SvgIcon icon="base-check" size={14} />
          </span>
          <p>{benefit}</p>
        </li>
      ))}
    </ul>
  )
}
