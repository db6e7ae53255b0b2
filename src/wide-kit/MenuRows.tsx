/*
 * Turns the caller's rows into a list of buttons in the order given, and keeps no state: what a
 * press does comes from the props alone.
 */
import type { Ref } from 'react'
import { classNames } from '#/ui-kit/classNames'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './menu.module.css'

interface MenuRowsProps {
  /**
   * `name` is both the text shown and React's key, so no two rows may share one.
   */
  rows: { name: string; icon?: IconName; open: () => void }[]
  /** Closes the card that they stand on. */
  close: () => void
  className?: string
  ref?: Ref<HTMLUListElement>
}

/** Where a card leads that opens beside its button. */
export const MenuRows = ({ rows, close, className, ref }: MenuRowsProps) => (
  <ul ref={ref} className={classNames(styles.menu, className)}>
    {rows.map(({ name, icon, open }) => (
      <li key={name}>
        <button
          type="button"
          className={styles.row}
          onClick={() => {
            // Comes first, so that the card is told to close even if `open` throws.
            close()
            open()
          }}
        >
          {icon && <SvgIcon icon={icon} size={16} />}
          {name}
        </button>
      </li>
    ))}
  </ul>
)
