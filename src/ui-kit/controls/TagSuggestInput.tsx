import { type ReactNode, type RefObject, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import { i18n } from '#/foundation/i18n/i18n'
import { ElementId } from '#/foundation/markers'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { findScroller } from '#/ui-kit/hooks/findScroller'
import { useKeyboardOffset } from '#/ui-kit/hooks/useKeyboardOffset'
import { leaveOnEnter } from '#/ui-kit/leaveOnEnter'
import { Chip } from './Chip'
import styles from './TagSuggestInput.module.css'
import { TextInput } from './TextInput'

const FIELD_GAP_PX = 12

interface TagSuggestInputProps {
  value?: string
  onChange: (text: string) => void
  onFocus?: () => void
  onBlur?: () => void
  placeholder?: string
  /** Ready texts, offered above the keyboard. */
  tags?: string[]
  /** Stands below the field, and out of sight while the ready texts are there. */
  children?: ReactNode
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
  children,
  onFocus,
  ...rest
}: TagSuggestInputProps) {
  const fieldRef = useRef<HTMLInputElement>(null)
  const { enable, focus, bottom } = useKeyboardOffset(fieldRef)
  const isBarShown = tags.length > 0 && enable && focus
  return (
    <>
      <TextInput
        {...rest}
        innerInputRef={fieldRef}
        value={value}
        dir={value ? 'auto' : undefined}
        placeholder={placeholder}
        enterKeyHint="done"
        onKeyDown={leaveOnEnter}
        onChange={event => onChange(event.target.value)}
        onFocus={event => {
          // Typing then replaces the suggestion.
          if (tags.includes(value)) event.target.select()
          onFocus?.()
        }}
      />
      {/* It keeps its place: what lies below must not move away from under a finger. */}
      {children && <div className={isBarShown ? styles.unseen : undefined}>{children}</div>}
      {isBarShown &&
        createPortal(
          <TagBar tags={tags} bottom={bottom} fieldRef={fieldRef} onChoose={onChange} />,
          document.body,
        )}
    </>
  )
}

/** The narrowest width at which chips of these widths, gaps included, stand in two lines. */
export function widthOfTwoLines(chipWidths: number[]): number {
  const total = chipWidths.reduce((sum, width) => sum + width, 0)
  let firstLine = 0
  let narrowest = total
  for (const width of chipWidths) {
    firstLine += width
    narrowest = Math.min(narrowest, Math.max(firstLine, total - firstLine))
  }
  return narrowest
}

function TagBar({
  tags,
  bottom,
  fieldRef,
  onChoose,
}: {
  tags: string[]
  bottom: number
  fieldRef: RefObject<HTMLElement | null>
  onChoose: (tag: string) => void
}) {
  const barRef = useRef<HTMLDivElement>(null)
  const rowRef = useRef<HTMLDivElement>(null)
  const [width, setWidth] = useState<number>()

  // Chips that don't fit beside each other stand in two lines, which scroll sideways together.
  useLayoutEffect(() => {
    const row = rowRef.current
    const bar = barRef.current
    if (!row || !bar || row.offsetWidth <= bar.clientWidth) return
    const { columnGap, paddingInlineStart } = getComputedStyle(row)
    const gap = Number.parseFloat(columnGap)
    const chipWidths = Array.from(row.children, chip => chip.getBoundingClientRect().width + gap)
    const sides = 2 * Number.parseFloat(paddingInlineStart)
    setWidth(Math.max(bar.clientWidth, Math.ceil(widthOfTwoLines(chipWidths) + sides)))
  }, [])

  // Browsers keep a field clear of the keyboard, but know nothing of the bar upon it.
  useEffect(() => {
    function uncoverField() {
      const bar = barRef.current
      const field = fieldRef.current
      if (!bar || !field) return
      const scroller = findScroller(field)
      const floor = Math.min(bar.getBoundingClientRect().top, scroller.getBoundingClientRect().bottom)
      const covered = field.getBoundingClientRect().bottom + FIELD_GAP_PX - floor
      if (covered > 0) scroller.scrollBy({ top: covered, behavior: smoothScroll() })
    }
    uncoverField()
    window.visualViewport?.addEventListener('resize', uncoverField)
    return () => window.visualViewport?.removeEventListener('resize', uncoverField)
  }, [bottom, width, fieldRef])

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
            // The field keeps the focus, and with it the keyboard.
            onMouseDown={event => event.preventDefault()}
            // Not earlier: a finger that only scrolls the chips must not replace what was typed.
            onClick={() => onChoose(tag)}
          >
            {tag}
          </Chip>
        ))}
      </div>
    </div>
  )
}
