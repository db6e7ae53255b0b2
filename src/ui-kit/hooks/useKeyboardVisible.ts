import { useEffect, useState } from 'react'

const KEYBOARD_MIN_PX = 100

const viewportHeight = () => document.documentElement.clientHeight || document.body.clientHeight

/**
 * Whether the on-screen keyboard is up. Popups with text fields ignore closing taps meanwhile: such a tap is meant
 * for the keyboard.
 */
export function useKeyboardVisible(): boolean {
  const [isVisible, setIsVisible] = useState(false)
  useEffect(() => {
    const fullHeight = viewportHeight()
    const measure = () => setIsVisible(fullHeight - viewportHeight() > KEYBOARD_MIN_PX)
    addEventListener('resize', measure)
    return () => removeEventListener('resize', measure)
  }, [])
  return isVisible
}
