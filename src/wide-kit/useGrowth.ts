import { type RefObject, useLayoutEffect } from 'react'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import type { ContainerParams } from '#/navigation/ScreenParams'

const GROWTH_MS = 300
const EASE_OUT = 'cubic-bezier(0, 0, 0.24, 0.91)'

/** The presses whose pictures have arrived. Whoever comes back to the screen, or leads on there, finds no flight. */
const arrived = new WeakSet<object>()

/** A picture that was pressed grows from where it stood to its place on the new screen. */
export function useGrowth(ref: RefObject<HTMLElement | null>, from: ContainerParams['wrapperAnim']): void {
  useLayoutEffect(() => {
    const element = ref.current
    if (!element || !from || arrived.has(from) || wantsLessMotion()) return
    const to = element.getBoundingClientRect()
    const { x, y, width } = from.rect
    const begin = `translate(${x - to.x}px, ${y - to.y}px) scale(${width / to.width})`
    const growth = element.animate(
      { transform: [begin, 'none'], transformOrigin: ['0 0', '0 0'] },
      { duration: GROWTH_MS, easing: EASE_OUT },
    )
    growth.finished.then(
      () => arrived.add(from),
      () => {},
    )
    return () => growth.cancel()
  }, [])
}
