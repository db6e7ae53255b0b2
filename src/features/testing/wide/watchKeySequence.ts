/*
 * Listens for a two-step key sequence on the window and then either sends a toggle event or, if
 * the tool's flag isn't stored yet, stores it and reloads. The pending timer is itself the armed
 * state: set by the first key, cleared by time, release, lost focus or success.
 */
import { keepText } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { restart } from '../restart'
import { say } from '../say'

/** For the second key. */
const PATIENCE_MS = 1200
export const TOGGLE_EVENT = 'web-test-tool-toggle'

const isTyping = (target: EventTarget | null) =>
  target instanceof HTMLElement && (target.isContentEditable || target.matches('input, textarea'))

/**
 * Ctrl or Cmd + Shift + Y, then P while both are still held: opens the test tool, or makes it come with the next load.
 * Returns the undo.
 */
export function watchKeySequence(): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined
  const disarm = () => {
    clearTimeout(timer)
    timer = undefined
  }

  function press(event: KeyboardEvent) {
    if (isTyping(event.target)) return
    if (!(event.ctrlKey || event.metaKey) || !event.shiftKey) return disarm()
    // A repeated Y starts the wait afresh. Other keys pressed in between, with the modifiers held,
    // don't disarm.
    if (event.code === 'KeyY') {
      disarm()
      timer = setTimeout(disarm, PATIENCE_MS)
    }
    if (event.code !== 'KeyP' || !timer) return
    event.preventDefault()
    disarm()
    if (localStorage.getItem(STORAGE_KEYS.OPEN_WEB_DEV_TOOL) === 'true') {
      window.dispatchEvent(new CustomEvent(TOGGLE_EVENT))
      return
    }
    keepText(localStorage, STORAGE_KEYS.OPEN_WEB_DEV_TOOL, 'true')
    restart(say('webToolOn'))
  }
  const release = ({ key }: KeyboardEvent) => ['Control', 'Meta', 'Shift'].includes(key) && disarm()

  const stop = new AbortController()
  const options = { signal: stop.signal }
  window.addEventListener('keydown', press, options)
  window.addEventListener('keyup', release, options)
  // A key released while another window has the focus sends no `keyup` here.
  window.addEventListener('blur', disarm, options)
  return () => {
    stop.abort()
    disarm()
  }
}
