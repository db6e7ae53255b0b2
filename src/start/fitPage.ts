import type { Undo } from './runSteps'

const MOVING_KEY = /^(Tab|Arrow)/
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

/**
 * Browsers ring whatever gets the focus after a text field, so also the tab below a form that has closed. The styles
 * leave that out for fingers.
 */
export function followTouch(): Undo {
  const { dataset } = document.documentElement
  const handlePointer = ({ pointerType }: PointerEvent) => {
    if (pointerType === 'touch') dataset.touched = 'true'
  }
  const handleKey = ({ key }: KeyboardEvent) => {
    if (MOVING_KEY.test(key)) delete dataset.touched
  }
  document.addEventListener('pointerdown', handlePointer, true)
  document.addEventListener('keydown', handleKey, true)
  return () => {
    document.removeEventListener('pointerdown', handlePointer, true)
    document.removeEventListener('keydown', handleKey, true)
  }
}
