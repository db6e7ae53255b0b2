/*
 * Opens a bubble next to its children once they have scrolled into view and nothing covers them.
 * It closes when the time runs out or a pointer goes down anywhere in the document, and both ways
 * end in the same step: the user's id is stored under `cacheKey` and `isOver` is set. The next
 * mount compares that entry with the current user, so an entry left by another user does not
 * count.
 */
import { type ReactNode, useEffect, useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { keepText } from '#/foundation/storage/plainStorage'
import { useIsCovered } from '#/navigation/useIsCovered'
import { BubbleTip } from '#/ui-kit/controls/BubbleTip'
import { useInView } from '#/ui-kit/hooks/useInView'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './OncePerUserTip.module.css'

const SHOWN_MS = 10_000
/** A tenth of it is enough to point at. */
const SEEN_SHARE = 0.1

interface OncePerUserTipProps {
  /** Remembers who has seen it. */
  cacheKey: string
  title: string
  text: string
  placement?: 'top' | 'bottom' | 'right'
  /** What is new. */
  children: ReactNode
}

/** Points at something new, once for everybody who comes by. */
export function OncePerUserTip({ cacheKey, title, text, placement = 'top', children }: OncePerUserTipProps) {
  const userId = useUserStore(({ userState }) => userState.userId ?? '')
  const [ref, isSeen] = useInView({ threshold: SEEN_SHARE, once: true })
  // Read in the initializer, so storage is asked at mount and not on each render. A missing entry
  // gives null, which equals no id, and the tip is still due.
  const [isOver, setIsOver] = useState(() => localStorage.getItem(cacheKey) === userId)
  const isCovered = useIsCovered()
  // Being covered hides the tip without using it up: `isOver` stays false, so it opens again as
  // soon as the cover is gone.
  const isOpen = isSeen && !isOver && !isCovered

  // The cleanup also runs when `isOpen` turns false, so a tip that gets covered after 9 seconds
  // has its full 10 seconds again later.
  useEffect(() => {
    if (!isOpen) return
    const close = () => {
      keepText(localStorage, cacheKey, userId)
      setIsOver(true)
    }
    const timer = setTimeout(close, SHOWN_MS)
    // Whoever does something has seen it, and it would point at what has moved.
    document.addEventListener('pointerdown', close)
    return () => {
      clearTimeout(timer)
      document.removeEventListener('pointerdown', close)
    }
  }, [isOpen, cacheKey, userId])

  return (
    <BubbleTip
      visible={isOpen}
      placement={placement}
      overlayClassName={styles.tip}
      content={
        <div className={styles.content}>
          <span className={styles.icon}>
            <SvgIcon icon="studio-aiVideo" size={22} />
          </span>
          <div className={styles.words}>
            <b className={styles.title}>{title}</b>
            {text}
          </div>
          <SvgIcon icon="base-close" size={12} className={styles.close} />
        </div>
      }
    >
      <div ref={ref} className={styles.anchor}>
        {children}
      </div>
    </BubbleTip>
  )
}
