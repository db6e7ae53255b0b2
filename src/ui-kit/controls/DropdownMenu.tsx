import type { ReactElement, ReactNode } from 'react'
import { Menu, MenuItem, MenuTrigger, SubmenuTrigger } from 'react-aria-components/Menu'
import { Popover } from 'react-aria-components/Popover'
import { Pressable } from 'react-aria-components/Pressable'
import { classNames } from '#/ui-kit/classNames'
import { type IconSource, SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './DropdownMenu.module.css'
import popover from './Popover.module.css'
import { type PopoverPosition, placementOf } from './popoverPlacement'

const GAP_PX = 8

export interface MenuEntry {
  key: string
  title: string
  /** Says more, below the title. */
  about?: string
  icon?: IconSource
  /** Stands at the end of the row. */
  end?: ReactNode
  /** The present choice. */
  isActive?: boolean
  isHidden?: boolean
  isDanger?: boolean
  /** Open beside the entry. */
  children?: MenuEntry[]
  onSelect?: () => void
  className?: string
}

interface DropdownMenuProps {
  entries: readonly MenuEntry[]
  /** One button. */
  children: ReactElement<Record<string, unknown>, string>
  position?: PopoverPosition
  'aria-label'?: string
}

/** What a button has to offer. Opens by press and by key; arrows and first letters lead to an entry. */
export function DropdownMenu({ entries, children, position = 'br', ...rest }: DropdownMenuProps) {
  if (entries.length === 0) return null
  return (
    <MenuTrigger>
      <Pressable>{children}</Pressable>
      <Entries {...rest} entries={entries} position={position} />
    </MenuTrigger>
  )
}

function Entries({ entries, position, ...rest }: Omit<DropdownMenuProps, 'children'>) {
  return (
    <Popover
      placement={position && placementOf(position)}
      offset={GAP_PX}
      className={classNames(popover.popover, styles.popover)}
    >
      <Menu {...rest} className={styles.menu}>
        {entries.filter(({ isHidden }) => !isHidden).map(renderEntry)}
      </Menu>
    </Popover>
  )
}

/** Not a component: a menu looks for its entries among its children. */
function renderEntry({
  key,
  title,
  about,
  icon,
  end,
  isActive,
  isDanger,
  children,
  onSelect,
  className,
}: MenuEntry) {
  const row = (
    <MenuItem
      key={key}
      id={key}
      textValue={title}
      onAction={onSelect}
      className={classNames(styles.entry, isActive && styles.active, isDanger && styles.danger, className)}
      aria-current={isActive || undefined}
    >
      {icon && <SvgIcon icon={icon} size={20} />}
      <span className={styles.title}>
        {title}
        {about && <small className={styles.about}>{about}</small>}
      </span>
      {isActive && <SvgIcon icon="base-check" size={16} />}
      {end}
      {children && <SvgIcon icon="base-arrowRight" size={16} />}
    </MenuItem>
  )
  if (!children) return row
  return (
    <SubmenuTrigger key={key}>
      {row}
      <Entries entries={children} />
    </SubmenuTrigger>
  )
}
