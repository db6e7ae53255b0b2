/*
 * Upscales a video from its result and keeps the reports in step with what happens. The run and
 * the intention are noted in any case; the submission is reported only if nothing stands against
 * it. A refusal is found here but not acted on: it goes to `upscaleVideo`, whose answer is
 * returned.
 */
import { taskContexts } from '#/analytics/context/taskContexts'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { tracker } from '#/analytics/tracker'
import type { Result } from '#/domain/runs/model/readResult'
import { StudioTool } from '#/domain/runs/model/studioTools'
import type { RunAnswer } from '#/domain/runs/start/RunAnswer'
import { findUpscaleRefusal, upscaleVideo } from '#/domain/runs/tools/runToolOnResult'
import { VIDEO_RESOLUTION_NAMES, type VideoResolution } from '#/foundation/config/formConstants'
import { reportNextIntention } from './reportNextIntention'

/** Makes a finished film once more, sharper. `again` begins anew after a purchase. */
export function upscaleResult(
  image: Result,
  resolution: VideoResolution,
  again: () => Promise<RunAnswer> = () => upscaleResult(image, resolution),
): Promise<RunAnswer> {
  const { generatePlace: entry_point, location1, location2 } = taskContexts.of(image.traceId)
  const name = VIDEO_RESOLUTION_NAMES[resolution]
  const ability_name = StudioTool.VideoEnhanceResolution
  trackRecorder.noteRun({ isRegenerate: 'create' })
  reportNextIntention({
    ability_name,
    resolution: name,
    object_type: 'video',
    generate_location: 'create',
    entry_point,
  })
  // Asked once, and the same finding decides the report and the run, so the two cannot disagree.
  const refusal = findUpscaleRefusal(resolution, PaymentLocation.ResolutionResult)
  if (!refusal) {
    tracker.action.video_resolution_submit({
      ability_name,
      resolution_detail: name,
      entry_point,
      location1,
      location2,
    })
  }
  // By default `again` is this whole function, so a retry notes the run and looks for a refusal
  // anew.
  return upscaleVideo(image, resolution, refusal, again)
}
