/*
 * Frames a demo with a heading, and maps its props to classes of the page's stylesheet.
 */
import type { ReactNode } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './KitPage.module.css'

interface SampleProps {
  name: string
  children: ReactNode
  /**
   * The value is looked up as a class name in KitPage.module.css, so a new layout needs a class of
   * the same name there.
   */
  layout?: 'row' | 'stack' | 'frame'
  isNight?: boolean
  isWide?: boolean
}

/** One component, or one aspect of it, with its name above. */
export function Sample({ name, children, layout = 'row', isNight = false, isWide = false }: SampleProps) {
  return (
    <section className={classNames(styles.sample, isWide && styles.wide)}>
      <h2 className={styles.name}>{name}</h2>
      <div
        className={classNames(styles[layout], isNight && styles.night)}
        data-tone={isNight ? 'night' : undefined}
      >
        {children}
      </div>
    </section>
  )
}
