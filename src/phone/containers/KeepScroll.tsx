import { useLayoutEffect, useRef } from 'react'

/**
 * The popup's own box loses its scroll position while its content is hidden. Layout effects end just before that
 * and begin again when the content is back.
 */
export function KeepScroll() {
  const ref = useRef<HTMLSpanElement>(null)
  const scrollTop = useRef(0)

  useLayoutEffect(() => {
    const panel = ref.current?.closest('[data-popup-panel]')
    if (!panel) return
    if (scrollTop.current > 0) panel.scrollTop = scrollTop.current
    return () => {
      scrollTop.current = panel.scrollTop
    }
  }, [])

  return <span ref={ref} hidden />
}
