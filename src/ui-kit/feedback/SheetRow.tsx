import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './SheetRow.module.css'

const ICON_PX = 24

interface SheetRowProps {
  icon: IconName
  title: string
  onClick: () => void
}

/** One of the things to do in a sheet of actions. */
export function SheetRow({ icon, title, onClick }: SheetRowProps) {
  return (
    <button type="button" className={styles.row} onClick={onClick}>
      <SvgIcon icon={icon} size={ICON_PX} />
      {title}
    </button>
  )
}
