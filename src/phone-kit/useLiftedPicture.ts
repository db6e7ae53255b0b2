import { type RefObject, useEffect, useRef } from 'react'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { usePopupStackStore } from '#/navigation/popupStack'

const FLIGHT_MS = 250

export interface LiftParams {
  /** Where the picture lies on the screen below. */
  startPos?: DOMRect
  /** What is seen of it there, hidden while the picture is away. */
  hiddenControl?: Element | Element[] | null
}

function hide(control: LiftParams['hiddenControl'], isHidden: boolean) {
  for (const element of [control ?? []].flat())
    if (element instanceof HTMLElement) element.style.opacity = isHidden ? '0' : ''
}

/** How an element looks like that lies where the other one is. */
function liftedFrom(element: Element, { x, y, width }: DOMRect): Keyframe {
  const own = element.getBoundingClientRect()
  return {
    transformOrigin: '0 0',
    transform: `translate(${x - own.x}px, ${y - own.y}px) scale(${width / own.width})`,
  }
}

/** A picture rises from its place on the screen below, and returns there when the sheet around it closes. */
export function useLiftedPicture(
  ref: RefObject<HTMLElement | null>,
  { startPos, hiddenControl }: LiftParams,
  isReady: boolean,
): void {
  const popupKey = useInPopup()
  const isOpen = usePopupStackStore(({ stack }) =>
    stack.some(({ key, visible }) => key === popupKey && visible),
  )
  const hasRisen = useRef(false)

  useEffect(() => {
    const element = ref.current
    if (!element || !startPos || !isReady) return
    const duration = wantsLessMotion() ? 0 : FLIGHT_MS
    const away = liftedFrom(element, startPos)
    if (isOpen && !hasRisen.current) {
      hasRisen.current = true
      hide(hiddenControl, true)
      element.animate([away, { transformOrigin: '0 0', transform: 'none' }], {
        duration,
        easing: 'ease-out',
      })
    } else if (!isOpen && hasRisen.current) {
      const flight = element.animate([{ transformOrigin: '0 0', transform: 'none' }, away], {
        duration,
        easing: 'ease-in',
        fill: 'forwards',
      })
      flight.onfinish = () => hide(hiddenControl, false)
    }
  }, [ref, startPos, hiddenControl, isReady, isOpen])

  // However the sheet goes, what it has hidden comes back.
  useEffect(() => () => hide(hiddenControl, false), [hiddenControl])
}
