import { useEffect, useId, useRef } from 'react'
import { namePage } from '#/foundation/pageServices/namePage'

/** Names the page, and the dialog around it, after the screen's first heading. Gives a dialog a focus that got lost. */
export function ScreenName() {
  const ref = useRef<HTMLSpanElement>(null)
  const id = useId()
  useEffect(() => {
    const dialog = ref.current?.closest<HTMLElement>('[role=dialog]')
    const screen = dialog ?? ref.current?.parentElement
    // The button that had it may have gone with the step before.
    if (document.activeElement === document.body) dialog?.focus({ preventScroll: true })
    if (!screen) return

    let takeBack: (() => void) | undefined
    function name(): void {
      const heading = screen?.querySelector('h1, h2, h3')
      if (!heading?.textContent) return
      observer.disconnect()
      takeBack = namePage(heading.textContent)
      heading.id ||= id
      // The heading itself may hold the logo and may change; its words stay when the next step takes its place.
      dialog?.setAttribute('aria-labelledby', heading.id)
      dialog?.setAttribute('aria-label', heading.textContent)
    }
    // Some screens have their heading from the server.
    const observer = new MutationObserver(name)
    observer.observe(screen, { childList: true, subtree: true })
    name()
    return () => {
      observer.disconnect()
      takeBack?.()
    }
  }, [id])
  return <span ref={ref} hidden />
}
