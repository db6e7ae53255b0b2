/*
 * Offers one change of mode in two ways, by a button and by a key that is heard in the whole
 * document. Both end in the same function, which tells the parent and logs the way that was used.
 * The mode itself belongs to the parent; here just the next one is derived from it. A ref to the
 * root element lets the key find out whether the switch can be seen.
 */
import { useEffect, useEffectEvent, useRef } from 'react'
import { loggingEvent } from '#/analytics/loggingEvent'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { isField } from '#/ui-kit/hooks/isField'
import styles from './InputResultSwitch.module.css'
import type { PostWallMode } from './PostWallCard'

const KEY = 'a'

interface InputResultSwitchProps {
  mode: PostWallMode
  onSwitch: (mode: PostWallMode) => void
  /** Only the button: what it does stands in its tip. */
  isShort?: boolean
}

/** Turns a wall of pictures from results to what they were made from, and back. So does the key A. */
export function InputResultSwitch({ mode, onSwitch, isShort = false }: InputResultSwitchProps) {
  const ref = useRef<HTMLDivElement>(null)
  // Any mode other than 'input' leads to 'input', so 'check' does too, and the way back from there
  // is 'result'.
  const next = mode === 'input' ? 'result' : 'input'
  const words = i18n.get(mode === 'input' ? 'Homepage_Tip_Toview2' : 'Homepage_Tip_Toview')

  function change(method: 'click' | 'hotkey') {
    onSwitch(next)
    loggingEvent('image_input_result_switch', { mode: next, switch_method: method })
  }

  // Lower case lets A count with Shift or Caps Lock. Without the test for repeat, a held key would
  // flip the wall to and fro; with Ctrl or Cmd the key stays the browser's, as for selecting all.
  const press = useEffectEvent((event: KeyboardEvent) => {
    const { key, repeat, target, ctrlKey, metaKey, altKey } = event
    if (key.toLowerCase() !== KEY || repeat || ctrlKey || metaKey || altKey || event.defaultPrevented) return
    if (isField(target)) return
    // The page may rest, or something may lie over it.
    if (!ref.current?.checkVisibility() || ref.current.closest('[inert]')) return
    change('hotkey')
  })
  // Listens once for as long as the switch is mounted. The effect event sees the latest props, so
  // the empty list of dependencies leaves no stale mode behind.
  useEffect(() => {
    const listen = (event: KeyboardEvent) => press(event)
    document.addEventListener('keydown', listen)
    return () => document.removeEventListener('keydown', listen)
  }, [])

  return (
    <div ref={ref} className={styles.switch}>
      {!isShort && (
        <span className={styles.words}>
          {i18n.get('Homepage_Tip_Usehotkey')} <kbd>A</kbd> {words}
        </span>
      )}
      <Button
        type="secondary"
        size={isShort ? 'small' : 'mini'}
        icon={mode === 'input' ? 'base-image' : 'base-input'}
        title={`${i18n.get('Homepage_Tip_Usehotkey')} A ${words}`}
        aria-keyshortcuts="A"
        onClick={() => change('click')}
      >
        {i18n.get(mode === 'input' ? 'Business_Output_Label' : 'Business_Input_Label')}
      </Button>
    </div>
  )
}
