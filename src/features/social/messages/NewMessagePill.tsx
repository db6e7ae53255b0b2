import { useEffect, useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './NewMessagePill.module.css'

const SHOWN_MS = 3000

interface NewMessagePillProps {
  count: number
  /** Another number for each time that some have come. */
  arrival: number
  onOpen: () => void
}

/** Drops in over the list when messages come, and goes by itself. */
export function NewMessagePill({ count, arrival, onOpen }: NewMessagePillProps) {
  const [isShown, setIsShown] = useState(false)

  useEffect(() => {
    setIsShown(count > 0)
    const timer = setTimeout(() => setIsShown(false), SHOWN_MS)
    return () => clearTimeout(timer)
  }, [count, arrival])

  return (
    <div role="status" className={styles.place}>
      {isShown && count > 0 && (
        <button type="button" className={styles.pill} onClick={onOpen}>
          <SvgIcon icon="base-arrowUp" size={16} />
          {count === 1
            ? i18n.get('Message_NewMessage_Singular')
            : i18n.get('Message_NewMessage_Plural', { number: count })}
        </button>
      )}
    </div>
  )
}
