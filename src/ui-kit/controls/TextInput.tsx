import {
  type ComponentProps,
  type CSSProperties,
  type MouseEvent,
  type ReactNode,
  type Ref,
  useId,
  useRef,
} from 'react'
import { assignRef } from '#/ui-kit/assignRef'
import { classNames } from '#/ui-kit/classNames'
import styles from './TextInput.module.css'

export type TextInputSize = 'large' | 'middle' | 'small' | 'mini' | 'nano'

interface TextInputProps extends Omit<ComponentProps<'input'>, 'prefix' | 'size' | 'value' | 'ref'> {
  value?: string
  prefix?: ReactNode
  suffix?: ReactNode
  size?: TextInputSize
  /** Answers whether the value is valid; asked whenever the field is drawn. */
  verifyFn?: (value: string) => boolean
  /** Says what to do while the value isn't valid. */
  verifyText?: ReactNode
  inputClassName?: string
  errorClassName?: string
  style?: CSSProperties
  /** Receives the field; `ref` receives the frame. */
  innerInputRef?: Ref<HTMLInputElement>
  ref?: Ref<HTMLDivElement>
}

export function TextInput({
  value,
  prefix,
  suffix,
  type = 'text',
  size = 'middle',
  disabled = false,
  verifyFn,
  verifyText,
  className,
  inputClassName,
  errorClassName,
  style,
  innerInputRef,
  ref,
  ...rest
}: TextInputProps) {
  const fieldRef = useRef<HTMLInputElement>(null)
  const errorId = useId()
  const isValid = verifyFn?.(value ?? '') ?? true
  const hasError = !isValid && Boolean(verifyText)

  /** A press beside the field focuses it; the press itself may not move the focus or a selection away. */
  function pressFrame(event: MouseEvent) {
    if (disabled || event.target === fieldRef.current) return
    event.preventDefault()
    if (document.activeElement !== fieldRef.current) fieldRef.current?.focus()
  }

  return (
    <div ref={ref} className={classNames(styles.box, className)} style={style}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: only hands a press on to the field inside. */}
      <div
        className={classNames(
          styles.frame,
          styles[size],
          disabled && styles.disabled,
          !isValid && styles.invalid,
        )}
        onMouseDown={pressFrame}
      >
        {prefix}
        <input
          {...rest}
          ref={element => {
            fieldRef.current = element
            assignRef(innerInputRef, element)
          }}
          type={type}
          value={value}
          disabled={disabled}
          className={classNames(styles.field, inputClassName)}
          aria-invalid={!isValid || undefined}
          aria-describedby={hasError ? errorId : rest['aria-describedby']}
        />
        {suffix}
      </div>
      {hasError && (
        <p id={errorId} role="alert" className={classNames(styles.error, errorClassName)}>
          {verifyText}
        </p>
      )}
    </div>
  )
}
