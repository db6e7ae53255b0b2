import type { ReactNode, Ref } from 'react'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BuildFormItemCard } from './BuildFormItemCard'
import styles from './SettingCard.module.css'

interface SettingCardProps {
  ref: Ref<HTMLElement>
  title: string
  /** What is set now. */
  value: ReactNode
  picture: ReactNode
  /** Shows under the pointer. */
  hint?: string
  isLock?: boolean
  isOpen: boolean
  onOpen: () => void
  /** Further buttons, over the card. */
  children?: ReactNode
}

/** One thing that an app always has. A press anywhere on the card opens what can be chosen. */
export function SettingCard(props: SettingCardProps) {
  const { ref, title, value, picture, hint, isLock, isOpen, onOpen, children } = props
  return (
    <BuildFormItemCard ref={ref} isLock={isLock} active={isOpen} className={styles.card}>
      {picture}
      <Tooltip content={hint}>
        <button
          type="button"
          aria-haspopup="dialog"
          aria-expanded={isOpen}
          className={styles.press}
          onClick={onOpen}
        >
          <span className={styles.title}>{title}</span>
          <span className={styles.value}>{value}</span>
        </button>
      </Tooltip>
      <span className={styles.tool} data-open={isOpen || undefined}>
        <SvgIcon icon="base-control" size={20} />
      </span>
      {children}
    </BuildFormItemCard>
  )
}
