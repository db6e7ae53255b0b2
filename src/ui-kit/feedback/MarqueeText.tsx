import { type CSSProperties, useLayoutEffect, useRef, useState } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './MarqueeText.module.css'

interface MarqueeTextProps {
  text: string
  maxWidth?: number
  /** Seconds that the text takes at least. */
  animationSpeed?: number
  className?: string
  style?: CSSProperties
  spanClassName?: string
}

/** Longer texts take longer, so that all run at about the same pace. */
function marqueeSeconds(textWidth: number, boxWidth: number, speed: number): number {
  if (!textWidth || !boxWidth) return speed
  return Math.max((textWidth / boxWidth) * (speed / 2), speed)
}

/** One line that runs when it is too long for its box. */
export function MarqueeText({
  text,
  maxWidth = 112,
  animationSpeed = 10,
  className,
  style,
  spanClassName,
}: MarqueeTextProps) {
  const boxRef = useRef<HTMLDivElement>(null)
  const copyRef = useRef<HTMLSpanElement>(null)
  const [widths, setWidths] = useState({ text: 0, box: 0 })

  useLayoutEffect(() => {
    setWidths({ text: copyRef.current?.offsetWidth ?? 0, box: boxRef.current?.offsetWidth ?? 0 })
  }, [text, maxWidth])

  const isMoving = widths.text > maxWidth
  const duration = `${marqueeSeconds(widths.text, widths.box, animationSpeed)}s`
  return (
    <div ref={boxRef} className={classNames(styles.box, className)} style={{ maxWidth, ...style }}>
      <span ref={copyRef} aria-hidden className={styles.copy}>
        {text}
      </span>
      <span
        className={classNames(styles.text, isMoving && styles.moving, spanClassName)}
        style={{ animationDuration: duration }}
      >
        {text}
      </span>
    </div>
  )
}
