const FOCUS_DELAY_MS = 100
const DOUBLE_TAP_MS = 500

let openedAt = Number.NEGATIVE_INFINITY

/** Opens the system's file dialog. `accept` is written as for a file input. */
export function pickFile(accept: string, onPick: (file: File) => void, onCancel?: () => void): void {
  // Browsers would keep the dialog of a second tap until the first has closed.
  if (performance.now() - openedAt < DOUBLE_TAP_MS) return
  openedAt = performance.now()

  const input = document.createElement('input')
  input.type = 'file'
  input.accept = accept

  const watcher = new AbortController()
  const { signal } = watcher
  signal.addEventListener('abort', () => {
    openedAt = Number.NEGATIVE_INFINITY
  })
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
