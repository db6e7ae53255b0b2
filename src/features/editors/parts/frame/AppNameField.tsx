/*
 * Lets the name of the open app be edited in place. The text lives in the draft's store: each
 * change goes to `draft.rename`, and the selector brings the new name back into the field, the
 * hidden heading and the sizer. There is no separate step for saving or cancelling here.
 */
import { type ReactNode, useRef } from 'react'
import { useStore } from 'zustand'
import type { Draft } from '#/domain/build/Draft'
import { i18n } from '#/foundation/i18n/i18n'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { leaveOnEnter } from '#/ui-kit/leaveOnEnter'
import styles from './AppNameField.module.css'

/**
 * Limits what can be typed or pasted; a longer name that is already in the draft is still shown in
 * full.
 */
const NAME_LENGTH = 80

interface AppNameFieldProps<Content> {
  draft: Draft<Content>
  /** Before the name. */
  mark?: ReactNode
}

/** The open app's name, edited where it stands. */
export function AppNameField<Content>({ draft, mark }: AppNameFieldProps<Content>) {
  const name = useStore(draft, ({ app }) => app.name)
  // Lets the pencil button put the focus into the field.
  const fieldRef = useRef<HTMLInputElement>(null)
  // Also stands in for an empty name in `data-text`, so the sizer has the same text as the field
  // shows. The input's `size` of 1 keeps the browser's default width from getting in the way.
  const placeholder = i18n.get('Build_BuildPage_YourAppTitle_Placeholder')
  return (
    <div className={styles.name}>
      {/* Several open editors are told apart by it. */}
      <h1 hidden>{name || i18n.get('Build_BuildPage_Title')}</h1>
      {mark}
      <span className={styles.sizer} data-text={name || placeholder}>
        <input
          ref={fieldRef}
          className={styles.field}
          size={1}
          dir="auto"
          value={name}
          maxLength={NAME_LENGTH}
          placeholder={placeholder}
          aria-label={i18n.get('Build_BuildPage_Title_Label')}
          onChange={({ target }) => draft.rename(target.value)}
          onKeyDown={leaveOnEnter}
        />
      </span>
      <button
        type="button"
        className={styles.edit}
        aria-label={i18n.get('Build_BuildPage_EditAppTitle_Tooltip')}
        title={i18n.get('Build_BuildPage_EditAppTitle_Tooltip')}
        onClick={() => fieldRef.current?.focus()}
      >
        <SvgIcon icon="base-edit" size={16} />
      </button>
    </div>
  )
}
