import type { ReactNode } from 'react'
import { BuildFormItemCard } from '../BuildFormItemCard'
import { DeleteButton } from './DeleteButton'
import styles from './FilmCard.module.css'

interface FilmCardProps {
  title: string
  isLock?: boolean
  /** Before the button that deletes the card. */
  tools?: ReactNode
  onDelete: () => void
  children: ReactNode
}

/** One way to make an app move. */
export const FilmCard = ({ title, isLock, tools, onDelete, children }: FilmCardProps) => (
  <BuildFormItemCard isLock={isLock} className={styles.card}>
    <header className={styles.header}>
      <h3 className={styles.title}>{title}</h3>
      {tools}
      <DeleteButton title={title} onDelete={onDelete} />
    </header>
    {children}
  </BuildFormItemCard>
)
