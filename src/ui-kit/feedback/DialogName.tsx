import { useEffect, useId, useRef } from 'react'

/** Names the dialog around it after its first heading, for screen readers, and gives it a focus that got lost. */
export function DialogName() {
  const ref = useRef<HTMLSpanElement>(null)
  const id = useId()
  useEffect(() => {
    const dialog = ref.current?.closest<HTMLElement>('[role=dialog]')
    const heading = dialog?.querySelector('h1, h2, h3')
    if (!dialog || !heading) return
    heading.id ||= id
    // The heading itself may hold the logo and may change; its words stay when the next step takes its place.
    dialog.setAttribute('aria-labelledby', heading.id)
    dialog.setAttribute('aria-label', heading.textContent)
    // The button that had it may have gone with the step before.
    if (document.activeElement === document.body) dialog.focus({ preventScroll: true })
  }, [id])
  return <span ref={ref} hidden />
}
