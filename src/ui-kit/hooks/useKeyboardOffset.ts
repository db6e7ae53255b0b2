import { type RefObject, useEffect, useState } from 'react'
import { platform } from '#/foundation/platform/platform'

export interface KeyboardOffset {
  /** Whether this device tells where its keyboard is. */
  enable: boolean
  /** The field has the focus and the keyboard is up. */
  focus: boolean
  /** Height in px that the keyboard covers at the bottom of the page. */
  bottom: number
}

const coveredHeight = (viewport: VisualViewport) =>
  // Android moves the visible part down the page; elsewhere the page itself moves.
  innerHeight - viewport.height - (platform.isAndroid ? viewport.offsetTop : 0)

/** Where the on-screen keyboard ends while the field is being filled in. */
export function useKeyboardOffset(fieldRef: RefObject<HTMLElement | null>): KeyboardOffset {
  const [isShown, setIsShown] = useState(false)
  const [hasBlurred, setHasBlurred] = useState(false)
  const [bottom, setBottom] = useState(0)
  const viewport = window.visualViewport
  const enable = Boolean(viewport) && platform.isMobile

  useEffect(() => {
    if (!enable || !viewport) return
    const fullHeight = innerHeight
    const stop = new AbortController()
    const options = { signal: stop.signal }
    const measure = () => {
      setIsShown(viewport.height < fullHeight)
      setBottom(coveredHeight(viewport))
    }
    const change = (isFocused: boolean) => () => {
      setIsShown(isFocused)
      setHasBlurred(!isFocused)
    }
    viewport.addEventListener('resize', measure, options)
    viewport.addEventListener('scroll', measure, options)
    fieldRef.current?.addEventListener('focus', change(true), options)
    fieldRef.current?.addEventListener('blur', change(false), options)
    return () => stop.abort()
  }, [enable, viewport, fieldRef])

  return { enable, focus: isShown && !hasBlurred, bottom }
}
