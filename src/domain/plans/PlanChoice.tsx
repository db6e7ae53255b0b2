import type { ReactNode } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { Tag } from '#/ui-kit/feedback/Tag'
import styles from './PlanChoice.module.css'

interface PlanChoiceProps {
  name: string
  /** Below which heading of its page the plan stands. */
  heading: 'h2' | 'h3'
  isBest: boolean
  isSelected: boolean
  onSelect: () => void
  className?: string
  /** What can be pressed in here lies above the card. */
  children: ReactNode
}

/** A plan among others on a page that sells them. A press anywhere on its card selects it. */
export function PlanChoice(props: PlanChoiceProps) {
  const { name, heading: Heading, isBest, isSelected, onSelect, className, children } = props
  return (
    <li className={classNames(styles.card, isBest && styles.best, isSelected && styles.selected, className)}>
      <Heading className={styles.name}>
        <button type="button" className={styles.select} aria-pressed={isSelected} onClick={onSelect}>
          {name}
        </button>
        {isBest && <Tag>{i18n.get('Commercial_PlanB_OfferTag_Description')}</Tag>}
      </Heading>
      {children}
    </li>
  )
}
