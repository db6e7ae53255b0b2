import type { Undo } from './runSteps'

const MOVING_KEY = /^(Tab|Arrow)/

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
