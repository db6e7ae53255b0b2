import { useEffect } from 'react'

/** The page's share panel stays away while this screen is open. */
export function useHideSharePanel(): void {
  useEffect(() => {
    window.dispatchEvent(new Event('CloseSharePanel'))
    return () => {
      window.dispatchEvent(new Event('OpenSharePanel'))
    }
  }, [])
}
