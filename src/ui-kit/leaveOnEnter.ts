import type { KeyboardEvent } from 'react'

/** For fields of one line: Enter ends the typing, and the keyboard goes. In some languages it first confirms a word. */
export function leaveOnEnter(event: KeyboardEvent<HTMLInputElement>): void {
  if (event.key === 'Enter' && !event.nativeEvent.isComposing) event.currentTarget.blur()
}
