/*
 * Lets the user pick one option from a list that opens under a button. The caller holds the
 * choice: `value` goes in, and a picked key comes back through `onChange`. The options feed the
 * list, and the closed field takes its text from the picked item, so `value` has to be the key of
 * an option for its label to appear.
 */
import type { ReactNode } from 'react'
import { Button } from 'react-aria-components/Button'
import { I18nProvider } from 'react-aria-components/I18nProvider'
import { Label } from 'react-aria-components/Label'
import { ListBox, ListBoxItem } from 'react-aria-components/ListBox'
import { Popover } from 'react-aria-components/Popover'
import { Select as AriaSelect, SelectValue } from 'react-aria-components/Select'
import { currentLocale } from '#/foundation/i18n/localeNavigation'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import popover from './Popover.module.css'
import styles from './Select.module.css'

interface SelectOption<Key extends string> {
  /**
   * Serves as the item's `id` in the list, so it has to be unique among the options.
   */
  key: Key
  /**
   * Needed even where `content` is drawn: it is the item's `textValue`, which the closed field
   * shows and which typing in the list searches.
   */
  label: string
  /** Drawn in the list in place of the label. */
  content?: ReactNode
}

interface SelectProps<Key extends string> {
  options: readonly SelectOption<Key>[]
  /**
   * Left out, it is passed on as `null`, which means nothing chosen. An `undefined` would make the
   * select keep a choice of its own.
   */
  value?: Key
  onChange: (key: Key) => void
  /**
   * Without it the field needs an `aria-label` to have a name.
   */
  label?: string
  placeholder?: string
  disabled?: boolean
  'aria-label'?: string
  className?: string
}

export function Select<Key extends string>({
  options,
  value,
  onChange,
  label,
  placeholder,
  disabled,
  className,
  ...rest
}: SelectProps<Key>) {
  return (
    // The list opens outside of the page, whose language may not be the browser's.
    <I18nProvider locale={currentLocale()}>
      <AriaSelect
        {...rest}
        value={value ?? null}
        onChange={key => onChange(key as Key)}
        placeholder={placeholder}
        isDisabled={disabled}
        className={classNames(styles.select, className)}
      >
        {label && <Label className={styles.label}>{label}</Label>}
        <Button className={styles.field}>
          <SelectValue className={styles.value}>
            {({ selectedText, defaultChildren }) => selectedText || defaultChildren}
          </SelectValue>
          <SvgIcon icon="base-arrowDonw" size={20} className={styles.arrow} />
        </Button>
        <Popover className={classNames(popover.popover, styles.popover)} offset={6}>
          <ListBox items={options} className={styles.list}>
            {option => (
              <ListBoxItem id={option.key} textValue={option.label} className={styles.option}>
                {option.content ?? option.label}
                <SvgIcon icon="base-check" size={20} className={styles.check} />
              </ListBoxItem>
            )}
          </ListBox>
        </Popover>
      </AriaSelect>
    </I18nProvider>
  )
}
