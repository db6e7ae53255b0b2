import { smoothScroll, wantsLessMotion } from '#/foundation/platform/wantsLessMotion'

/** Marks the button that tries the open app. */
export const TRY_BUTTON = { 'data-guide': 'try' }

const WAVE = [
  { transform: 'none' },
  { transform: 'scale(1.05) rotate(-1.5deg)' },
  { transform: 'scale(1.05) rotate(1.5deg)' },
  { transform: 'none' },
]
const WAVE_MS = 450

/** Nobody can publish what has never been tried: shows where that is done. */
export function pointAtTry(): void {
  const button = document.querySelector<HTMLElement>('main:not([hidden]) [data-guide="try"]')
  button?.scrollIntoView({ block: 'nearest', behavior: smoothScroll() })
  button?.focus({ preventScroll: true })
  if (!wantsLessMotion()) button?.animate(WAVE, { duration: WAVE_MS, iterations: 2 })
}
