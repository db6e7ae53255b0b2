import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'
import { classNames } from '#/ui-kit/classNames'
import { leaveOnEnter } from '#/ui-kit/leaveOnEnter'
import styles from './EditableTitle.module.css'
import { useTypedName } from './useTypedName'

const TITLE_LENGTH = 50

interface EditableTitleProps {
  title: string
  onChange: (title: string) => void
  /** Somebody has begun to write. */
  onEdit?: () => void
  /** Whether another one of its kind has that name. */
  isTaken?: (title: string) => boolean
  className?: string
}

/** A node's name, edited where it stands. Left blank, it takes its earlier one again. */
export function EditableTitle({
  title,
  onChange,
  onEdit,
  isTaken = () => false,
  className,
}: EditableTitleProps) {
  const { typed, type, leave } = useTypedName(title, onChange, next => !isTaken(next))

  function commit() {
    if (!leave() && typed?.trim()) Toast.error(i18n.get('Workflow_NodeDetail_NameTaken_Toast'))
  }

  if (typed === undefined) {
    return (
      <button
        type="button"
        dir="auto"
        className={classNames(styles.title, 'nodrag', className)}
        title={title}
        onClick={event => {
          event.stopPropagation()
          onEdit?.()
          type(title)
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
      value={typed}
      maxLength={TITLE_LENGTH}
      aria-label={i18n.get('Build_BuildPage_EditYourTitle_Tooltip')}
      onFocus={({ target }) => target.select()}
      onChange={({ target }) => type(target.value)}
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
