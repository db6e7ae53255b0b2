/*
 * Edits one line of text in a bar that stays above the keyboard. The opener gives the first words
 * and hears of each change, so closing has nothing left to hand over: the check mark just takes
 * the popup off the stack.
 */
import { useEffect, useRef, useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { TextArea } from '#/ui-kit/controls/TextArea'
import { useKeyboardOffset } from '#/ui-kit/hooks/useKeyboardOffset'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './TextNodeEditor.module.css'

export interface TextNodeEditorProps {
  initialValue?: string
  onChange: (words: string) => void
}

const close = () => void popStack(PopupId.TextNodeEditor)

/** The field for a line of text on a picture; the line follows every keystroke. */
export function TextNodeEditor({ initialValue = '', onChange }: TextNodeEditorProps) {
  // The field owns its words after opening; a later initialValue would not be taken over.
  const [words, setWords] = useState(initialValue)
  const fieldRef = useRef<HTMLTextAreaElement>(null)
  // How far the bar is lifted; it becomes the margin below the section.
  const { bottom } = useKeyboardOffset(fieldRef)

  // Runs once, after the field is in the page with its first value, so the selection can be set on
  // real text.
  useEffect(() => {
    const field = fieldRef.current
    field?.focus()
    const end = field?.value.length ?? 0
    // The words that a new line begins with give way to the first letter.
    const isNew = field?.value === i18n.get('EmojiEdit_Input_Placeholder')
    // A placeholder of nine characters is selected from 0 to 9 and is replaced by the first letter
    // typed. Words such as Hello get the range 5 to 5, which puts the caret at the end.
    field?.setSelectionRange(isNew ? 0 : end, end)
  }, [])

  // Field and picture are told together, so they cannot drift apart.
  function write(changed: string) {
    setWords(changed)
    onChange(changed)
  }

  return (
    <section className={styles.bar} data-tone="night" style={{ marginBlockEnd: bottom }}>
      <h2 hidden>{i18n.get('TextStyle_Title')}</h2>
      <div className={styles.field}>
        <TextArea
          ref={fieldRef}
          rows={1}
          value={words}
          aria-label={i18n.get('TextStyle_Title')}
          placeholder={i18n.get('EmojiEdit_Input_Placeholder')}
          className={styles.area}
          onChange={({ target }) => write(target.value)}
        />
        {words && (
          <button
            type="button"
            aria-label={i18n.get('Common_Delete_Action')}
            className={styles.clear}
            onClick={() => {
              // The press moved the focus to the clear button, which vanishes with the words, so
              // the focus is put back for typing to go on.
              write('')
              fieldRef.current?.focus()
            }}
          >
            <SvgIcon icon="base-solidDelete" size={20} />
          </button>
        )}
      </div>
      <HeaderButton icon="base-checkMark" aria-label={i18n.get('Common_Confirm_Action')} onClick={close} />
    </section>
  )
}
