/** Of the screen's height. */
const WAY = 0.3
const SIDEWAYS_PX = 10
/** How much the panel gives way beyond its two places. */
const RUBBER = 0.06

interface Options {
  isRaised: () => boolean
  onSettle: (isRaised: boolean) => void
}

/**
 * Lets a finger pull the panel up and down: `--raised` of the page follows it between 0 and 1. What scrolls inside the
 * panel scrolls first, and a finger that moves sideways wants something else. Returns its own undo.
 */
export function attachPanelDrag(page: HTMLElement, panel: HTMLElement, { isRaised, onSettle }: Options) {
  const stop = new AbortController()
  const options = { passive: true, signal: stop.signal, capture: true }
  let start: { x: number; y: number } | undefined
  let raised = 0

  function begin({ touches }: TouchEvent) {
    start = touches.length === 1 ? { x: touches[0].clientX, y: touches[0].clientY } : undefined
    raised = Number(isRaised())
  }

  function move({ touches: [{ clientX, clientY }], target }: TouchEvent) {
    if (!start) return
    const across = Math.abs(clientX - start.x)
    const up = start.y - clientY
    if (across > SIDEWAYS_PX && Math.abs(up) < SIDEWAYS_PX) {
      start = undefined
      return
    }
    if (isRaised() && isScrolled(target as Element, panel)) {
      start.y = clientY
      return
    }
    const wanted = Number(isRaised()) + up / (window.innerHeight * WAY)
    // Risen, it has no further to go: the list takes over.
    raised = isRaised() ? Math.min(1, resist(wanted)) : resist(wanted)
    page.dataset.dragged = 'true'
    page.style.setProperty('--raised', String(raised))
  }

  function end() {
    if (page.dataset.dragged !== 'true') return
    delete page.dataset.dragged
    page.style.removeProperty('--raised')
    start = undefined
    onSettle(raised > 0.5)
  }

  panel.addEventListener('touchstart', begin, options)
  panel.addEventListener('touchmove', move, options)
  panel.addEventListener('touchend', end, options)
  panel.addEventListener('touchcancel', end, options)
  return () => stop.abort()
}

function resist(raised: number): number {
  if (raised < 0) return raised * RUBBER
  return raised > 1 ? 1 + (raised - 1) * RUBBER : raised
}

function isScrolled(target: Element, panel: HTMLElement): boolean {
  for (let element: Element | null = target; element && element !== panel; element = element.parentElement)
    if (element.scrollTop > 0) return true
  return false
}
