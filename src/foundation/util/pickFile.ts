const FOCUS_DELAY_MS = 100

/** Opens the system's file dialog. `accept` is written as for a file input. */
export function pickFile(accept: string, onPick: (file: File) => void, onCancel?: () => void): void {
  const input = document.createElement('input')
  input.type = 'file'
  input.accept = accept

  const watcher = new AbortController()
  const { signal } = watcher
  const cancel = () => {
    if (signal.aborted || input.files?.length) return
    watcher.abort()
    onCancel?.()
  }
  // Not every browser reports a closed dialog, but the window gets the focus back.
  window.addEventListener('focus', () => setTimeout(cancel, FOCUS_DELAY_MS), { signal })
  input.addEventListener('cancel', cancel)
  // Phones may take their time to copy a picture: it is welcome even after a supposed cancel.
  input.addEventListener('change', () => {
    watcher.abort()
    const file = input.files?.[0]
    if (file) onPick(file)
  })
  input.click()
}
