import { type Ref, useEffect, useImperativeHandle, useRef } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './ContentEditableInput.module.css'

interface ContentEditableHandle {
  focus: () => void
  blur: () => void
  moveCursorToEnd: () => void
  getValue: () => string
  setValue: (text: string) => void
  getCharacterCount: () => number
}

interface ContentEditableInputProps {
  value?: string
  onChange?: (text: string, length: number) => void
  placeholder?: string
  /** 0 means no limit. */
  maxLength?: number
  showScrollbar?: boolean
  className?: string
  'aria-label'?: string
  ref?: Ref<ContentEditableHandle>
}

/** A text of several lines in a box that never grows. What is pasted or dropped into it arrives as plain text. */
export function ContentEditableInput({
  value = '',
  onChange,
  placeholder = '',
  maxLength = 1000,
  showScrollbar = true,
  className,
  ref,
  ...rest
}: ContentEditableInputProps) {
  const boxRef = useRef<HTMLDivElement>(null)
  const textRef = useRef('')

  const cut = (text: string) => (maxLength > 0 ? text.slice(0, maxLength) : text)

  function moveCursorToEnd() {
    const box = boxRef.current
    const selection = getSelection()
    if (!box || !selection) return
    selection.selectAllChildren(box)
    selection.collapseToEnd()
    box.scrollTop = box.scrollHeight
  }

  function write(text: string) {
    if (boxRef.current) boxRef.current.textContent = text
    textRef.current = text
  }

  function edit() {
    const typed = boxRef.current?.textContent ?? ''
    const text = typed === '\n' ? '' : cut(typed)
    textRef.current = text
    // Browsers leave a line break behind in an emptied box, which would hide the placeholder.
    if (text !== typed || !text) {
      write(text)
      moveCursorToEnd()
    }
    onChange?.(text, text.length)
  }

  useEffect(() => {
    if (value === textRef.current) return
    write(value)
    // Elsewhere the cursor would take the focus along, and the keyboard would rise by itself.
    if (document.activeElement === boxRef.current) moveCursorToEnd()
  }, [value])

  useImperativeHandle(ref, () => ({
    focus: () => boxRef.current?.focus(),
    blur: () => boxRef.current?.blur(),
    moveCursorToEnd,
    getValue: () => textRef.current,
    getCharacterCount: () => textRef.current.length,
    setValue(next) {
      const text = cut(next)
      write(text)
      onChange?.(text, text.length)
      moveCursorToEnd()
    },
  }))

  function press() {
    boxRef.current?.focus()
    moveCursorToEnd()
  }

  return (
    // biome-ignore lint/a11y/useSemanticElements: a text area can't be cut and scrolled this way.
    // biome-ignore lint/a11y/useKeyWithClickEvents: keys write.
    <div
      {...rest}
      ref={boxRef}
      role="textbox"
      tabIndex={0}
      aria-multiline
      aria-placeholder={placeholder || undefined}
      contentEditable="plaintext-only"
      data-placeholder={placeholder}
      className={classNames(styles.box, showScrollbar && styles.scrolling, className)}
      onInput={edit}
      onFocus={moveCursorToEnd}
      onClick={press}
    />
  )
}
