import { getAbilityName } from '#/domain/apps/model/abilityName'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { taskTypeToTool } from './studioTools'
import { sourceTypeTaskType } from './taskTypes'

/** The name in analytics for what made a picture; nothing for a picture of an unknown app. */
export function getResultAbility(
  image?: Partial<Pick<ResultImage, 'appInfo' | 'sourceType'>>,
): string | undefined {
  const { appInfo, sourceType } = image ?? {}
  if (appInfo || sourceType == null) return getAbilityName({ resource: appInfo })
  const taskType = sourceTypeTaskType[sourceType]
  return taskType && taskTypeToTool[taskType]
}
