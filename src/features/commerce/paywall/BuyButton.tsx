import type { ReactNode } from 'react'
import { Button } from '#/ui-kit/controls/Button'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import styles from './BuyButton.module.css'

interface BuyButtonProps {
  isBuying: boolean
  disabled?: boolean
  onClick: () => void
  children: ReactNode
}

/** The one button of a paywall. While the store is at work, only its ring is to be seen. */
export function BuyButton({ isBuying, disabled, onClick, children }: BuyButtonProps) {
  return (
    <Button size="xlarge" block disabled={disabled} aria-busy={isBuying || undefined} onClick={onClick}>
      <span className={isBuying ? styles.hidden : undefined}>{children}</span>
      {isBuying && <Spinner size={24} color="currentColor" className={styles.ring} />}
    </Button>
  )
}
