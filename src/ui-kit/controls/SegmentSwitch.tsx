import type { ReactNode } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './SegmentSwitch.module.css'

interface SegmentSwitchProps<Key extends string> {
  /** A side that shows only a sign has a `title`. */
  items: readonly { key: Key; label: ReactNode; title?: string }[]
  activeKey: Key
  onChange: (key: Key) => void
  'aria-label'?: string
  className?: string
}

/** Two or three sides of one thing, of which one shows. */
export function SegmentSwitch<Key extends string>(props: SegmentSwitchProps<Key>) {
  const { items, activeKey, onChange, className, ...rest } = props
  return (
    <fieldset {...rest} className={classNames(styles.switch, className)}>
      {items.map(({ key, label, title }) => (
        <button
          key={key}
          type="button"
          title={title}
          aria-pressed={key === activeKey}
          onClick={() => onChange(key)}
        >
          {label}
        </button>
      ))}
    </fieldset>
  )
}
