import { taskContexts } from '#/analytics/context/taskContexts'
import { tracker } from '#/analytics/tracker'
import { IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import type { RunTask } from '#/domain/runs/model/readTasks'
import { readProgress } from '#/domain/runs/model/taskDisplay'
import { GenerateStatusScreen } from '#/domain/runs/wait/GenerateStatusScreen'
import type { TraceId } from '#/foundation/api/records/common'

interface ToolWaitProps {
  task?: RunTask
  /** The run that began where this one belongs, as a rule this one. */
  traceId?: TraceId
  onLeave: () => void
}

/** Waits for a task of the studio. Who leaves finds the result at the task entrance. */
export function ToolWait({ task, traceId, onLeave }: ToolWaitProps) {
  function leave() {
    const { generateLocation = '', isRegenerate = '' } = taskContexts.of(traceId)
    tracker.action.generate_minimize_click({
      app_id: task?.images[0]?.appId ?? '',
      origin: generateLocation,
      generate_location: isRegenerate,
      object_type: 'image',
      ability_name: IMAGE_ABILITY,
    })
    onLeave()
  }
  return <GenerateStatusScreen {...readProgress(task)} onBack={leave} onViewLater={leave} />
}
