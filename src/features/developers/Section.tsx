/*
 * Wraps its children in a section element with an h2 and an optional paragraph above them.
 */
import type { ReactNode, Ref } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './Section.module.css'

interface SectionProps {
  title: string
  /**
   * Anything falsy, such as an empty string, leaves out the paragraph and not just its words.
   */
  text?: ReactNode
  className?: string
  ref?: Ref<HTMLElement>
  children: ReactNode
}

/** A part of the page below its own heading. */
export function Section({ title, text, className, ref, children }: SectionProps) {
  return (
    <section ref={ref} className={classNames(styles.section, className)}>
      <h2 className={styles.title}>{title}</h2>
      {text && <p className={styles.text}>{text}</p>}
      {children}
    </section>
  )
}
