import { StudioTool, taskTypeToTool } from '#/domain/runs/model/studioTools'
import { sourceTypeTaskType } from '#/domain/runs/model/taskTypes'
import type { Publication } from '#/foundation/api/records/apps'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { readStoredForm } from './storedParam'

/** Analytics' name for runs of image apps. */
export const IMAGE_ABILITY = 'orvo'

const CATEGORY_ABILITIES: Record<string, string> = {
  '0': IMAGE_ABILITY,
  '1': StudioTool.VideoGenerate,
  '2': StudioTool.FaceSwap,
  '3': StudioTool.VideoGenerate,
}

export const getFormItemTypes = (form?: string) => readStoredForm(form).map(item => item.type)

export const isVideoGenForm = (form?: string) => getFormItemTypes(form).includes('videoGen')

const abilityOfForm = (form?: string) => (isVideoGenForm(form) ? StudioTool.VideoGenerate : IMAGE_ABILITY)

/** The name in analytics for what made a picture, or for what an app or a stored form makes. */
export function getAbilityName(value?: string | Partial<ResultImage> | Pick<Publication, 'resource'>) {
  if (!value) return IMAGE_ABILITY
  if (typeof value === 'string') return abilityOfForm(value)
  if ('appInfo' in value && value.appInfo) {
    return CATEGORY_ABILITIES[value.appInfo.appCategory] ?? IMAGE_ABILITY
  }
  if ('sourceType' in value && value.sourceType != null) {
    const taskType = sourceTypeTaskType[value.sourceType]
    return taskType && taskTypeToTool[taskType]
  }
  const app = 'resource' in value ? value.resource : undefined
  return CATEGORY_ABILITIES[app?.appCategory ?? ''] ?? abilityOfForm(app?.form)
}
