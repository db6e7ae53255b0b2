/*
 * Draws one term as a chip; data-term is the mark by which SearchHistoryPanel finds the chips to
 * measure, so it must stay.
 */
import type { ReactNode } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { Chip } from '#/ui-kit/controls/Chip'
import styles from './TermChip.module.css'

interface TermChipProps {
  term: string
  onClick: () => void
  className?: string
  children?: ReactNode
}

/** Something that one can search for with one tap. */
export function TermChip({ term, onClick, className, children }: TermChipProps) {
  return (
    <Chip data-term className={classNames(styles.chip, className)} onClick={onClick}>
      <bdi className={styles.term}>{term}</bdi>
      {children}
    </Chip>
  )
}
