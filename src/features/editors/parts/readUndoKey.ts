const hasCommandKey = /Mac|iPod|iPhone|iPad/.test(navigator.platform)

/** The key that bears the letter, which Germans and the French have elsewhere. Writing without a Z has it where others do. */
const isLetterZ = ({ key, code }: KeyboardEvent) =>
  /^[a-z]$/i.test(key) ? /^z$/i.test(key) : code === 'KeyZ'

/** What the keys of a press ask for, if it is one of the two. */
export function readUndoKey(event: KeyboardEvent): 'undo' | 'redo' | undefined {
  const { shiftKey, altKey, ctrlKey, metaKey } = event
  const isCommand = hasCommandKey ? metaKey && !ctrlKey : ctrlKey && !metaKey
  if (!isLetterZ(event) || !isCommand || altKey) return undefined
  return shiftKey ? 'redo' : 'undo'
}
