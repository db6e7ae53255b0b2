import type { Undo } from './runSteps'

const FIRST_MEASURE_MS = 500

/** Tells the styles how high the page really is: a browser's bars and the keyboard come and go. */
export function fitViewport(): Undo {
  const measure = () => {
    const height = window.visualViewport?.height ?? window.innerHeight
    document.body.style.setProperty('--innerHeight', `${height}px`)
  }
  const timer = setTimeout(measure, FIRST_MEASURE_MS)
  window.addEventListener('resize', measure)
  return () => {
    clearTimeout(timer)
    window.removeEventListener('resize', measure)
  }
}
