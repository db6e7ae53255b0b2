/*
 * Shows a text field fixed above the keyboard, drawn into the body so that no surrounding box
 * clips it. Enter and the confirm button both only take the focus away, and the blur that follows
 * hands over the text, so each way out goes through `onFinish`, even with unchanged or empty text.
 */
import { useRef } from 'react'
import { createPortal } from 'react-dom'
import { descriptionFormConfig } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { TextInput } from '#/ui-kit/controls/TextInput'
import { useKeyboardOffset } from '#/ui-kit/hooks/useKeyboardOffset'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { leaveOnEnter } from '#/ui-kit/leaveOnEnter'
import styles from './CustomOptionPopupInput.module.css'

const DEFAULT_NAVIGATION_BAR_PX = 40

interface CustomOptionPopupInputProps {
  defaultValue: string
  /** Called with the text when the field is left. */
  onFinish: (text: string) => void
}

/** A field above the keyboard for the user's own option. */
export function CustomOptionPopupInput({ defaultValue, onFinish }: CustomOptionPopupInputProps) {
  const fieldRef = useRef<HTMLInputElement>(null)
  const { bottom } = useKeyboardOffset(fieldRef)
  const label = i18n.get('FormV2_Desc_Custom_BySelf')
  // A missing method and a height of 0 both fall back to 40. With a keyboard offset of 300 the bar
  // then sits at 340.
  const barHeight = hostBridge.getNavigationBarHeight?.() || DEFAULT_NAVIGATION_BAR_PX
  // The top layer attribute keeps React Aria from taking a press here as one outside an open
  // overlay.
  return createPortal(
    <div className={styles.bar} data-react-aria-top-layer="true" style={{ bottom: bottom + barHeight }}>
      <TextInput
        innerInputRef={fieldRef}
        className={styles.field}
        autoFocus
        aria-label={label}
        placeholder={`${label}...`}
        defaultValue={defaultValue}
        maxLength={descriptionFormConfig.VARIABLE_TEXT_MAX}
        enterKeyHint="done"
        onKeyDown={leaveOnEnter}
        onBlur={event => onFinish(event.target.value)}
      />
      <button
        type="button"
        className={styles.confirm}
        aria-label={i18n.get('Search_Delete_Popup_Confirm')}
        onClick={() => fieldRef.current?.blur()}
      >
        <SvgIcon icon="base-check" size={20} />
      </button>
    </div>,
    document.body,
  )
}
