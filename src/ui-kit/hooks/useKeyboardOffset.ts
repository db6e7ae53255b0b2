import { type RefObject, useEffect, useState } from 'react'
import { platform } from '#/foundation/platform/platform'

interface KeyboardOffset {
  /** Px from the lower edge of the page to the upper edge of the on-screen keyboard. */
  bottom: number
  /** False where there is no on-screen keyboard to measure. */
  enable: boolean
  /** The keyboard is up and types into this field. Focus alone doesn't tell: the keys may be real ones. */
  focus: boolean
}

/** For bars that sit on the on-screen keyboard. */
export function useKeyboardOffset(inputRef: RefObject<HTMLElement | null>): KeyboardOffset {
  const [bottom, setBottom] = useState(0)
  const [isKeyboardShown, setIsKeyboardShown] = useState(false)
  const [isFocused, setIsFocused] = useState(false)
  const enable = Boolean(window.visualViewport) && platform.isMobile

  useEffect(() => {
    const input = inputRef.current
    const viewport = window.visualViewport
    if (!enable || !input || !viewport) return
    const fullHeight = window.innerHeight
    const stop = new AbortController()
    const { signal } = stop

    function measure() {
      if (!viewport) return
      // Only Android moves the visible part within the page.
      const shift = platform.isAndroid ? viewport.offsetTop : 0
      setBottom(window.innerHeight - viewport.height - shift)
      setIsKeyboardShown(viewport.height < fullHeight)
    }

    viewport.addEventListener('resize', measure, { signal })
    viewport.addEventListener('scroll', measure, { signal })
    input.addEventListener('focus', () => setIsFocused(true), { signal })
    input.addEventListener('blur', () => setIsFocused(false), { signal })
    // The keyboard may be up and the field have the focus from the start.
    measure()
    setIsFocused(document.activeElement === input)
    return () => stop.abort()
  }, [enable, inputRef])

  return { bottom, enable, focus: isKeyboardShown && isFocused }
}
