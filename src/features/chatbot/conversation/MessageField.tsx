import type { KeyboardEvent, MouseEvent, Ref } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { TextArea } from '#/ui-kit/controls/TextArea'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './MessageField.module.css'

const MAX_LENGTH = 1000

interface MessageFieldProps {
  text: string
  onChange: (text: string) => void
  onSend: () => void
  onFocus?: () => void
  /** It is not the user's turn: what they type waits. */
  isWaiting?: boolean
  ref?: Ref<HTMLTextAreaElement>
}

/** With a finger on the button the field keeps the focus, and with it the keyboard. */
const keepFocus = (event: MouseEvent) => event.preventDefault()

export function MessageField({ text, onChange, onSend, onFocus, isWaiting = false, ref }: MessageFieldProps) {
  function pressKey(event: KeyboardEvent) {
    const isSent = event.key === 'Enter' && !event.shiftKey && !event.nativeEvent.isComposing
    // On-screen keyboards have no Shift to write another line with.
    if (!isSent || !matchMedia('(any-pointer: fine)').matches) return
    event.preventDefault()
    onSend()
  }

  return (
    <div className={styles.bar}>
      <TextArea
        ref={ref}
        rows={1}
        className={styles.field}
        value={text}
        maxLength={MAX_LENGTH}
        // An empty field would count as left to right, and so would its placeholder.
        dir={text ? 'auto' : undefined}
        aria-label={i18n.get('Chatbot_Say_Something')}
        placeholder={i18n.get('Chatbot_Say_Something')}
        onChange={({ target }) => onChange(target.value)}
        onFocus={onFocus}
        onKeyDown={pressKey}
      />
      <button
        type="button"
        className={styles.send}
        aria-label={i18n.get('Comment_Send')}
        aria-disabled={isWaiting || undefined}
        onMouseDown={keepFocus}
        onClick={onSend}
      >
        <SvgIcon icon="base-send" size={22} />
      </button>
    </div>
  )
}
