const hasCommandKey = /Mac|iPod|iPhone|iPad/.test(navigator.platform)

/**
 * Whether a letter was pressed together with the key for commands. The key that bears it is meant, which Germans and the French
 * have elsewhere. Writing without Latin letters has it where others do.
 */
export function isCommand({ key, code, altKey, ctrlKey, metaKey }: KeyboardEvent, letter: string): boolean {
  const isMeant = hasCommandKey ? metaKey && !ctrlKey : ctrlKey && !metaKey
  if (!isMeant || altKey) return false
  return /^[a-z]$/i.test(key) ? key.toUpperCase() === letter : code === `Key${letter}`
}

/** What the keys of a press ask for, if it is one of the two. */
export function readUndoKey(event: KeyboardEvent): 'undo' | 'redo' | undefined {
  if (!isCommand(event, 'Z')) return undefined
  return event.shiftKey ? 'redo' : 'undo'
}
