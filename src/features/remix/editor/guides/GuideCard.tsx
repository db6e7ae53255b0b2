import { type ReactNode, useId } from 'react'
import { Button } from '#/ui-kit/controls/Button'
import styles from './GuideCard.module.css'

interface GuideCardProps {
  picture?: ReactNode
  title?: ReactNode
  children: ReactNode
  /** "1/3" */
  count?: string
  action: ReactNode
  onAction: () => void
  /** Leaves the guide. */
  passText?: string
  onPass?: () => void
}

/** What a guide says. Its button has the focus, so that a screen reader reads the words with it. */
export function GuideCard(props: GuideCardProps) {
  const { picture, title, children, count, action, onAction, passText, onPass } = props
  const textId = useId()
  return (
    <div className={styles.card}>
      {picture}
      <div id={textId} className={styles.words}>
        {title && <h2 className={styles.title}>{title}</h2>}
        {children}
      </div>
      <div className={styles.actions}>
        {/* The first in the dialog gets the focus. */}
        <Button autoFocus aria-describedby={textId} onClick={onAction}>
          {action}
        </Button>
        {passText && (
          <Button type="ghost" onClick={onPass}>
            {passText}
          </Button>
        )}
        {count && (
          <span className={styles.count}>
            <bdi>{count}</bdi>
          </span>
        )}
      </div>
    </div>
  )
}
