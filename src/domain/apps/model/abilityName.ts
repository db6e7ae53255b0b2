import type { Publication } from '#/foundation/api/records/apps'
import { readStoredForm } from './storedParam'

/** Analytics' name for runs of image apps. Others have that of the studio tool that makes the same. */
export const IMAGE_ABILITY = 'orvo'
export const VIDEO_ABILITY = 'GENERATE_VIDEO'

const CATEGORY_ABILITIES: Record<string, string> = {
  '0': IMAGE_ABILITY,
  '1': VIDEO_ABILITY,
  '2': 'FACESWAP',
  '3': VIDEO_ABILITY,
}

export const getFormItemTypes = (form?: string) => readStoredForm(form).map(item => item.type)

export const isVideoGenForm = (form?: string) => getFormItemTypes(form).includes('videoGen')

const abilityOfForm = (form?: string) => (isVideoGenForm(form) ? VIDEO_ABILITY : IMAGE_ABILITY)

/** The name in analytics for what an app or a stored form makes. */
export function getAbilityName(value?: string | { resource?: Partial<Publication['resource']> }): string {
  if (!value) return IMAGE_ABILITY
  if (typeof value === 'string') return abilityOfForm(value)
  const { appCategory = '', form } = value.resource ?? {}
  return CATEGORY_ABILITIES[appCategory] ?? abilityOfForm(form)
}
