/*
 * Gives SquareIconButton the editors' own defaults. Callers' props are spread after these and can
 * replace them, whereas className is merged, so that the selected style survives. The label is
 * required, as an icon alone has no text.
 */
import type { ComponentProps } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { SquareIconButton } from '#/ui-kit/controls/SquareIconButton'
import styles from './BuildIconButton.module.css'

interface BuildIconButtonProps extends ComponentProps<typeof SquareIconButton> {
  'aria-label': string
  /** What it opens is open. */
  selected?: boolean
}

/** The small tools on cards and panels. */
export const BuildIconButton = ({ selected = false, className, ...rest }: BuildIconButtonProps) => (
  <SquareIconButton
    aria-expanded={selected || undefined}
    size={32}
    iconSize={20}
    borderRadius={10}
    hoverBgColor="var(--black-6)"
    {...rest}
    className={classNames(selected && styles.selected, className)}
  />
)
