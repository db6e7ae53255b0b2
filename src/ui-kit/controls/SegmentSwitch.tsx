import type { ReactNode } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './SegmentSwitch.module.css'

interface SegmentSwitchProps<Key extends string> {
  items: readonly { key: Key; label: ReactNode }[]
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
      {items.map(({ key, label }) => (
        <button key={key} type="button" aria-pressed={key === activeKey} onClick={() => onChange(key)}>
          {label}
        </button>
      ))}
    </fieldset>
  )
}
