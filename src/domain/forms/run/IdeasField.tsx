import { useRef, useState } from 'react'
import { Popover } from 'react-aria-components/Popover'
import { TextArea } from '#/ui-kit/controls/TextArea'
import styles from './IdeasField.module.css'

interface IdeasFieldProps {
  value: string
  placeholder: string
  /** Ready texts, listed below the field until one writes. */
  ideas: string[]
  maxLength: number
  onChange: (text: string) => void
  'aria-label'?: string
}

/** A text of a few lines. An idea that is pressed takes its place. */
export function IdeasField({ value, ideas, maxLength, onChange, ...rest }: IdeasFieldProps) {
  const fieldRef = useRef<HTMLTextAreaElement>(null)
  const listRef = useRef<HTMLUListElement>(null)
  const [isOpen, setIsOpen] = useState(false)
  const [width, setWidth] = useState<number>()

  function open() {
    setWidth(fieldRef.current?.offsetWidth)
    setIsOpen(true)
  }

  /** Whoever writes words of their own needs none, and finds what lies below. */
  function write(text: string) {
    onChange(text)
    setIsOpen(text === '')
  }

  function take(idea: string) {
    onChange(idea)
    // The one that was chosen by a key goes with the list.
    fieldRef.current?.focus()
    setIsOpen(false)
  }

  return (
    <>
      <TextArea
        {...rest}
        ref={fieldRef}
        rows={1}
        value={value}
        maxLength={maxLength}
        className={styles.field}
        onChange={({ target }) => write(target.value)}
        onFocus={open}
        onClick={open}
        onBlur={({ relatedTarget }) => listRef.current?.contains(relatedTarget) || setIsOpen(false)}
        onKeyDown={event => {
          const first = listRef.current?.querySelector('button')
          if (event.key !== 'ArrowDown' || !first || value.includes('\n')) return
          event.preventDefault()
          first.focus()
        }}
      />
      <Popover
        triggerRef={fieldRef}
        isOpen={isOpen && ideas.length > 0}
        onOpenChange={setIsOpen}
        isNonModal
        placement="bottom start"
        offset={8}
        className={styles.list}
        style={{ width }}
      >
        <ul ref={listRef}>
          {ideas.map(idea => (
            <li key={idea}>
              <button
                type="button"
                className={styles.idea}
                aria-pressed={idea === value}
                // The field keeps the focus, and with it the list until the press is over.
                onMouseDown={event => event.preventDefault()}
                onClick={() => take(idea)}
                onKeyDown={event => moveFocus(event.key, event.currentTarget) && event.preventDefault()}
              >
                <bdi>{idea}</bdi>
              </button>
            </li>
          ))}
        </ul>
      </Popover>
    </>
  )
}

/** The arrow keys walk through the list. */
function moveFocus(key: string, idea: HTMLElement): boolean {
  const row = idea.parentElement
  const next =
    key === 'ArrowDown' ? row?.nextElementSibling : key === 'ArrowUp' && row?.previousElementSibling
  if (next) next.querySelector('button')?.focus()
  return Boolean(next)
}
