import { useLayoutEffect, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import { i18n } from '#/foundation/i18n/i18n'
import { ElementId } from '#/foundation/markers'
import { useKeyboardOffset } from '#/ui-kit/hooks/useKeyboardOffset'
import { Chip } from './Chip'
import { MobileTextInput } from './MobileTextInput'
import styles from './TagSuggestInput.module.css'

export interface TagSuggestInputProps {
  value?: string
  onChange: (text: string) => void
  onFocus?: () => void
  onBlur?: () => void
  placeholder?: string
  /** Ready texts, offered above the keyboard. */
  tags?: string[]
  maxLength?: number
  className?: string
  'aria-label'?: string
}

/** A text field that offers ready texts above the on-screen keyboard. A chosen one takes the place of what was typed. */
export function TagSuggestInput({
  value = '',
  onChange,
  placeholder = i18n.get('Build_BuildPage_EnterSth_Placeholder'),
  tags = [],
  ...rest
}: TagSuggestInputProps) {
  const fieldRef = useRef<HTMLInputElement>(null)
  const { enable, focus, bottom } = useKeyboardOffset(fieldRef)
  return (
    <>
      <MobileTextInput
        {...rest}
        innerInputRef={fieldRef}
        value={value}
        dir={value ? 'auto' : undefined}
        placeholder={placeholder}
        onChange={event => onChange(event.target.value)}
      />
      {tags.length > 0 &&
        enable &&
        focus &&
        createPortal(<TagBar tags={tags} bottom={bottom} onChoose={onChange} />, document.body)}
    </>
  )
}

/** Width of the row, so that its chips stand in two lines at the most and scroll sideways together. */
function tagRowWidth(chipsWidth: number, visibleWidth: number): number | undefined {
  if (chipsWidth > 2 * visibleWidth) return chipsWidth / 2
  return chipsWidth > visibleWidth ? visibleWidth : undefined
}

function TagBar({
  tags,
  bottom,
  onChoose,
}: {
  tags: string[]
  bottom: number
  onChoose: (tag: string) => void
}) {
  const barRef = useRef<HTMLDivElement>(null)
  const rowRef = useRef<HTMLDivElement>(null)
  const [width, setWidth] = useState<number>()

  useLayoutEffect(() => {
    const row = rowRef.current
    const bar = barRef.current
    if (row && bar) setWidth(tagRowWidth(row.scrollWidth, bar.clientWidth))
  }, [])

  return (
    <div
      ref={barRef}
      id={ElementId.tagBar}
      data-react-aria-top-layer="true"
      className={styles.bar}
      style={{ bottom }}
    >
      <div ref={rowRef} className={styles.row} style={{ width, flexWrap: width ? 'wrap' : undefined }}>
        {tags.map(tag => (
          <Chip
            key={tag}
            onPointerDown={event => {
              // The field keeps the focus, and with it the keyboard.
              event.preventDefault()
              onChoose(tag)
            }}
          >
            {tag}
          </Chip>
        ))}
      </div>
    </div>
  )
}
