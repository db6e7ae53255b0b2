import { searchProps } from '#/analytics/context/searchTrackingContext'
import type { ActionEvents } from '#/analytics/events/ActionEvents'
import { tracker } from '#/analytics/tracker'

type Intention = Omit<ActionEvents['generate_intention'], 'origin' | 'search_method'>

/** To be called when a run is asked for from a result. */
export function reportNextIntention(intention: Intention): void {
  tracker.action.generate_intention({ origin: 'task_list', ...searchProps(false), ...intention })
}
