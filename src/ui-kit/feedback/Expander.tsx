/*
 * Draws its children in a box whose class follows a state: closed, opening, open. With `play`, two
 * timers started on mount move it along; `play` is read at mount, so changing it later has no
 * effect.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { classNames } from '#/ui-kit/classNames'
import styles from './Expander.module.css'

const OPENING_MS = 1000

/** With `play`, a new row scrolls itself into sight and opens there; otherwise it is simply there. */
export function Expander({ children, play = false }: { children: ReactNode; play?: boolean }) {
  const boxRef = useRef<HTMLDivElement>(null)
  const [state, setState] = useState<'closed' | 'opening' | 'open'>(play ? 'closed' : 'open')

  useEffect(() => {
    if (!play) return
    boxRef.current?.scrollIntoView({ behavior: smoothScroll(), block: 'center' })
    // The first timer lets the closed box be drawn before it opens. Both count from the mount, so
    // the opening class stays for just under a second.
    const timers = [setTimeout(() => setState('opening')), setTimeout(() => setState('open'), OPENING_MS)]
    return () => timers.forEach(clearTimeout)
  }, [])

  return (
    <div ref={boxRef} className={classNames(styles.box, styles[state])}>
      <div className={styles.content}>{children}</div>
    </div>
  )
}
