/** Smaller changes are a browser's own bars. */
const KEYBOARD_PX = 100

/**
 * Keeps a full-screen page in the part of the window that the on-screen keyboard leaves, also where the browser moves
 * that part to show a field. Returns the undo.
 */
export function fitVisiblePart(page: HTMLElement): () => void {
  const viewport = window.visualViewport
  if (!viewport) return () => {}
  const { style } = page

  function follow(): void {
    if (!viewport) return
    const { height, offsetTop, scale } = viewport
    const isCovered = scale === 1 && window.innerHeight - height > KEYBOARD_PX
    style.height = isCovered ? `${height}px` : ''
    style.translate = isCovered && offsetTop > 0 ? `0 ${offsetTop}px` : ''
    page.toggleAttribute('data-typing', isCovered)
  }

  const stop = new AbortController()
  viewport.addEventListener('resize', follow, { signal: stop.signal })
  viewport.addEventListener('scroll', follow, { signal: stop.signal })
  follow()
  return () => stop.abort()
}
