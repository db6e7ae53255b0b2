/*
 * Labels a style with the translated name of its family and carries the version in a data
 * attribute. A family without an about text gets no title, so hovering explains nothing.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import styles from './StyleVersionBadge.module.css'
import type { getStyleModelInfo } from './styleFamilies'

interface StyleVersionBadgeProps {
  family: ReturnType<typeof getStyleModelInfo>
  className?: string
}

/** The generation of a style, on its picture. */
export const StyleVersionBadge = ({ family, className }: StyleVersionBadgeProps) => (
  <span
    className={classNames(styles.badge, className)}
    data-version={family.version}
    title={family.about && i18n.get(family.about)}
  >
    {i18n.get(family.name)}
  </span>
)
