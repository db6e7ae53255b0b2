import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import styles from './StyleVersionBadge.module.css'
import type { getStyleModelInfo } from './styleFamilies'

interface StyleVersionBadgeProps {
  family: ReturnType<typeof getStyleModelInfo>
  className?: string
}

/** The generation of a style, on its picture. */
export const StyleVersionBadge = ({ family: { name, version }, className }: StyleVersionBadgeProps) => (
  <span className={classNames(styles.badge, className)} data-version={version}>
    {i18n.get(name)}
  </span>
)
