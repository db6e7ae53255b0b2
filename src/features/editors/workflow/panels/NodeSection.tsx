/*
 * Frames one group of settings in a node's panel: a header with the title, an optional remark in
 * brackets, an optional help button and a slot at the end, then the settings themselves. It holds
 * no state; what is absent or empty gets no element.
 */
import { type ReactNode, useId } from 'react'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './NodeSection.module.css'

interface NodeSectionProps {
  title: string
  /** After the title. */
  about?: string
  /** Explains it on demand. */
  tip?: string
  /** Adds something to it, or takes it away. */
  end?: ReactNode
  children?: ReactNode
}

/** One part of a node's settings. */
export function NodeSection({ title, about, tip, end, children }: NodeSectionProps) {
  // Differs for each section on the page, so that each is named by its own heading even where two
  // titles are alike.
  const id = useId()
  return (
    <section className={styles.section} aria-labelledby={id}>
      <header className={styles.header}>
        <h3 id={id} className={styles.title}>
          {title}
        </h3>
        {about && <span className={styles.about}>({about})</span>}
        {tip && (
          <Tooltip content={tip}>
            <button type="button" className={styles.tip} aria-label={tip}>
              <SvgIcon icon="base-help" size={16} />
            </button>
          </Tooltip>
        )}
        {end && <span className={styles.end}>{end}</span>}
      </header>
      {children}
    </section>
  )
}
