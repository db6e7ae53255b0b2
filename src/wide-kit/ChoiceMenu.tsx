import type { ReactNode } from 'react'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { DropdownMenu } from '#/ui-kit/controls/DropdownMenu'
import type { PopoverPosition } from '#/ui-kit/controls/popoverPlacement'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './ChoiceMenu.module.css'

interface Choice<Value> {
  value: Value
  text: TextKey
  /** Says more, below the text. */
  about?: TextKey
  /** Stands after the text. */
  end?: ReactNode
  className?: string
}

interface ChoiceMenuProps<Value extends string | number> {
  /** Without a known value the first one holds. */
  choices: readonly Choice<Value>[]
  value: Value
  onChoose: (value: Value) => void
  isDisabled?: boolean
  /** Words alone, without a ground. */
  isPlain?: boolean
  position?: PopoverPosition
}

/** One of a few, such as the order of a list. The button says which. */
export function ChoiceMenu<Value extends string | number>(props: ChoiceMenuProps<Value>) {
  const { choices, value, onChoose, isDisabled, isPlain, position = 'bl' } = props
  const active = choices.find(choice => choice.value === value) ?? choices[0]
  return (
    <DropdownMenu
      position={position}
      entries={choices.map(choice => ({
        key: String(choice.value),
        title: i18n.get(choice.text),
        about: choice.about && i18n.get(choice.about),
        end: choice.end,
        isActive: choice === active,
        className: choice.className,
        onSelect: () => choice !== active && onChoose(choice.value),
      }))}
    >
      <button
        type="button"
        disabled={isDisabled}
        className={classNames(styles.choice, isPlain && styles.plain)}
      >
        {i18n.get(active.text)}
        <SvgIcon icon="base-arrowDonw" size={14} className={styles.arrow} />
      </button>
    </DropdownMenu>
  )
}
