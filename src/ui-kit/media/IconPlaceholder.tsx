/*
 * Draws an icon of fixed size with optional text after it, looking the icon up by a short type
 * name.
 */
import { classNames } from '#/ui-kit/classNames'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './IconPlaceholder.module.css'

/**
 * The check with satisfies holds the values to known icon names but keeps the exact keys, so the
 * type prop takes just these three.
 */
const ICONS = { app: 'base-apps', img: 'base-image', water: 'base-waterMark' } satisfies Record<
  string,
  IconName
>
const ICON_PX = 60

export interface IconPlaceholderProps {
  type: keyof typeof ICONS
  text?: string
  className?: string
}

/** A large icon above a caption, for lists with nothing in them. */
export function IconPlaceholder({ type, text, className }: IconPlaceholderProps) {
  return (
    <div className={classNames(styles.box, className)}>
      <SvgIcon icon={ICONS[type]} size={ICON_PX} className={styles.icon} />
      {text}
    </div>
  )
}
