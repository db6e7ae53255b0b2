import { type RefObject, useEffect, useLayoutEffect } from 'react'

/**
 * An open popup makes inert whatever is added to the page. The next one is exempt until it is the modal one itself, which
 * it becomes after it has been drawn. To be called before `useModalOverlay`.
 */
export function useStayAbove(frameRef: RefObject<HTMLElement | null>): void {
  useLayoutEffect(() => {
    frameRef.current?.setAttribute('data-react-aria-top-layer', 'true')
  }, [frameRef])

  useEffect(() => {
    frameRef.current?.removeAttribute('data-react-aria-top-layer')
  }, [frameRef])
}
