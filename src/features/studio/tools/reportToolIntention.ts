import { tracker } from '#/analytics/tracker'
import type { StudioTool } from '#/domain/runs/model/studioTools'

/** Somebody wants to use a tool on something of their own, whatever may come between. */
export function reportToolIntention(tool: StudioTool): void {
  tracker.action.generate_intention({
    ability_name: tool,
    object_type: 'image',
    generate_location: 'create',
    origin: 'studio',
  })
}
