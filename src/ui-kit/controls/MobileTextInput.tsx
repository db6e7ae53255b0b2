import { classNames } from '#/ui-kit/classNames'
import { TextInput, type TextInputProps } from './TextInput'
import styles from './TextInput.module.css'

/** The text field with room for a thumb at every size. */
export function MobileTextInput({ className, ...rest }: TextInputProps) {
  return <TextInput {...rest} className={classNames(styles.touch, className)} />
}
