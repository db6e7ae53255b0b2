/*
 * Draws one option as a toggle button whose content comes from `renderOption`. The parent owns the
 * choice: `selected` drives `aria-pressed` and the extra classes, while a click is only passed on,
 * so nothing looks different until the parent renders again.
 */
import type { MouseEvent, ReactNode } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './OptionItem.module.css'

interface OptionItemProps<Option> {
  option: Option
  selected?: boolean
  renderOption: (option: Option) => ReactNode
  onClick?: (event: MouseEvent<HTMLButtonElement>) => void
  optionClassName?: string
  optionSelectedClassName?: string
}

/** One cell of a choice. */
export function OptionItem<Option>({
  option,
  selected = false,
  renderOption,
  onClick,
  optionClassName,
  optionSelectedClassName,
}: OptionItemProps<Option>) {
  return (
    <button
      type="button"
      aria-pressed={selected}
      className={classNames(
        styles.option,
        optionClassName,
        selected && styles.selected,
        selected && optionSelectedClassName,
      )}
      onClick={onClick}
    >
      {renderOption(option)}
    </button>
  )
}
