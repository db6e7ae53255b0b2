import type { ReactNode } from 'react'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './BenefitList.module.css'

/** What somebody gets, each line after a check mark. */
export const BenefitList = ({ lines }: { lines: { key: string; text: ReactNode }[] }) => (
  <ul className={styles.lines}>
    {lines.map(({ key, text }) => (
      <li key={key}>
        <SvgIcon icon="base-checkMark" size={20} />
        <span>{text}</span>
      </li>
    ))}
  </ul>
)
