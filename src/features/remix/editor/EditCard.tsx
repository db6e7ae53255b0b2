import type { ReactNode } from 'react'
import { useFormDraft } from '#/domain/build/form/formDraft'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import styles from './EditCard.module.css'
import { isChangingPicture } from './isChangingPicture'

interface EditCardProps {
  children: ReactNode
  /** On the button. */
  action: string
  /** What it changes, for those who don't see the card. */
  label: string
  isWide?: boolean
  onEdit: () => void
}

/** One thing that belongs to the creator. The whole card answers a tap. */
export function EditCard({ children, action, label, isWide, onEdit }: EditCardProps) {
  const isBusy = useFormDraft(isChangingPicture)
  return (
    <div className={classNames(styles.card, isWide && styles.wide)}>
      <div className={styles.body}>{children}</div>
      <Button
        size="small"
        aria-label={label}
        disabled={isBusy}
        // Gets the focus back from the sheet that keeps it busy.
        interactiveDisabled
        className={styles.edit}
        onClick={() => isBusy || onEdit()}
      >
        {action}
      </Button>
    </div>
  )
}
