import { useEffect } from 'react'
import { tracker } from '#/analytics/tracker'
import { i18n } from '#/foundation/i18n/i18n'
import { MarkerClass } from '#/foundation/markers'
import { GuideBubble } from '#/ui-kit/feedback/GuideBubble'
import { useTaskGuideStore } from './useTaskGuideStore'

const SHOWN_MS = 3000

/** Points at the task entrance after the first run from the onboarding. */
export function TaskGuideBubble({ imageUrl }: { imageUrl: string }) {
  useEffect(() => {
    const timer = setTimeout(() => {
      useTaskGuideStore.setState({ pictureUrl: undefined })
      tracker.action.is_read({ scene: 'taskview_guide_bubble' })
    }, SHOWN_MS)
    return () => clearTimeout(timer)
  }, [])

  return (
    // The screen on which the run began has closed.
    <div role="alert" className={MarkerClass.taskGuide}>
      <GuideBubble position="rightTop" type="task" withFloat arrowOffset={{ right: 17 }} imageUrl={imageUrl}>
        {i18n.get('Task_Guide_Bubble')}
      </GuideBubble>
    </div>
  )
}
