import { useLayoutEffect, useRef, useState } from 'react'
import styles from './FixedWidthText.module.css'

export interface FixedWidthTextProps {
  text: string
  /** Draws nothing for "0". */
  noZero?: boolean
}

/** One line that keeps its first width, so that a running counter moves nothing beside it. */
export function FixedWidthText({ text, noZero = false }: FixedWidthTextProps) {
  const textRef = useRef<HTMLSpanElement>(null)
  const [width, setWidth] = useState<number>()

  useLayoutEffect(() => {
    const measured = textRef.current?.getBoundingClientRect().width
    if (measured) setWidth(measured)
  }, [])

  return (
    <span ref={textRef} className={styles.text} style={{ width }}>
      {noZero && text === '0' ? '' : text}
    </span>
  )
}
