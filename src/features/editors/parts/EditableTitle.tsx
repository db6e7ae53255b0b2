import { useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { leaveOnEnter } from '#/ui-kit/leaveOnEnter'
import styles from './EditableTitle.module.css'

const TITLE_LENGTH = 50

interface EditableTitleProps {
  title: string
  onChange: (title: string) => void
  /** Somebody has begun to write. */
  onEdit?: () => void
  /** Why a title can't be taken, said by whoever refuses it. */
  accepts?: (title: string) => boolean
  className?: string
}

/** A node's name, edited where it stands. Left blank, it takes its earlier one again. */
export function EditableTitle({
  title,
  onChange,
  onEdit,
  accepts = () => true,
  className,
}: EditableTitleProps) {
  const [draft, setDraft] = useState<string>()

  function commit() {
    const next = draft?.trim() ?? ''
    setDraft(undefined)
    if (next && next !== title && accepts(next)) onChange(next)
  }

  if (draft === undefined) {
    return (
      <button
        type="button"
        dir="auto"
        className={classNames(styles.title, 'nodrag', className)}
        title={title}
        onClick={event => {
          event.stopPropagation()
          onEdit?.()
          setDraft(title)
        }}
      >
        {title}
      </button>
    )
  }
  return (
    <input
      ref={field => field?.focus()}
      dir="auto"
      className={classNames(styles.field, 'nodrag', className)}
      value={draft}
      maxLength={TITLE_LENGTH}
      aria-label={i18n.get('Build_BuildPage_EditYourTitle_Tooltip')}
      onFocus={({ target }) => target.select()}
      onChange={({ target }) => setDraft(target.value)}
      onClick={event => event.stopPropagation()}
      onKeyDown={event => {
        // The board's own keys would delete the node.
        event.stopPropagation()
        leaveOnEnter(event)
      }}
      onBlur={commit}
    />
  )
}
