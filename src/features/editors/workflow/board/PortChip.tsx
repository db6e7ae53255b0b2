import type { CSSProperties } from 'react'
import { colorOf } from '#/domain/forms/model/flowColors'
import type { FlowPort } from '#/foundation/api/records/workflows'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { PORT_ICONS } from './nodeKinds'
import styles from './PortChip.module.css'

interface PortChipProps {
  type: FlowPort['type']
  /** Of its source, so that one finds it again along the line. */
  color?: string
  /** What it gives or gets. */
  name?: string
  className?: string
  style?: CSSProperties
}

/** What a port takes or gives: a picture, a text or a film. */
export const PortChip = ({ type, color, name, className, style }: PortChipProps) => (
  <span
    className={classNames(styles.chip, className)}
    title={name}
    style={{ '--light': colorOf(color), '--dark': colorOf(color, 'dark'), ...style } as CSSProperties}
  >
    <SvgIcon icon={PORT_ICONS[type]} size={12} />
  </span>
)
