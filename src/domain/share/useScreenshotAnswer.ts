import { useEffect, useEffectEvent } from 'react'

/** While the view is shown, this is what follows when the user takes a screenshot in the Android app. */
export function useScreenshotAnswer(answer: () => void, isActive = true): void {
  const answerLatest = useEffectEvent(answer)
  useEffect(() => {
    if (!isActive) return
    const { handleScreenshot } = window
    const own = () => answerLatest()
    window.handleScreenshot = own
    return () => {
      // A screen above may have taken over.
      if (window.handleScreenshot === own) window.handleScreenshot = handleScreenshot
    }
  }, [isActive])
}
