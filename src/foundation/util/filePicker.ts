export { fileToDataUrl as readFileAsDataUrl } from './fileToDataUrl'

const FOCUS_DELAY_MS = 100

/** Opens the system's file dialog. `accept` is written as for a file input. */
export function pickFile(accept: string, onPick: (file: File) => void, onCancel?: () => void): void {
  const input = document.createElement('input')
  input.type = 'file'
  input.accept = accept

  // Older browsers do not report a cancelled dialog, but the window gets the focus back.
  const watcher = new AbortController()
  const settle = () => {
    watcher.abort()
    const file = input.files?.[0]
    if (file) onPick(file)
    else onCancel?.()
  }
  const { signal } = watcher
  input.addEventListener('change', settle, { signal })
  input.addEventListener('cancel', settle, { signal })
  window.addEventListener(
    'focus',
    () => {
      setTimeout(() => {
        if (!signal.aborted && !input.files?.length) settle()
      }, FOCUS_DELAY_MS)
    },
    { signal },
  )
  input.click()
}
