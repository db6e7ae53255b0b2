import { type RefObject, useEffect, useLayoutEffect, useRef } from 'react'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { usePopupStackStore } from '#/navigation/popupStack'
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
    const growth = element.animate(
      { transform: [placeAt(from, element), 'none'], transformOrigin: ['0 0', '0 0'] },
      { duration: GROWTH_MS, easing: EASE_OUT },
    )
    growth.finished.then(
      () => arrived.add(from),
      () => {},
    )
    return () => growth.cancel()
  }, [])
}

/** The same picture goes back there when its popup closes; without `from` it only fades with it. */
export function useReturn(ref: RefObject<HTMLElement | null>, from: ContainerParams['wrapperAnim']): void {
  const popupKey = useInPopup()
  const isOpen = usePopupStackStore(({ stack }) =>
    stack.some(({ key, visible }) => key === popupKey && visible),
  )
  // An entry is shown a moment after it has come.
  const hasOpened = useRef(false)
  useEffect(() => {
    if (isOpen) hasOpened.current = true
    const element = ref.current
    if (isOpen || !hasOpened.current || !element || !from || wantsLessMotion()) return
    element.animate(
      { transform: ['none', placeAt(from, element)], transformOrigin: ['0 0', '0 0'] },
      { duration: GROWTH_MS, easing: EASE_OUT, fill: 'forwards' },
    )
  }, [isOpen])
}

/** Brings an element from its own place to that of the picture that was pressed. */
function placeAt({ rect }: NonNullable<ContainerParams['wrapperAnim']>, element: HTMLElement): string {
  const own = element.getBoundingClientRect()
  return `translate(${rect.x - own.x}px, ${rect.y - own.y}px) scale(${rect.width / own.width})`
}
