import type { Publication } from '#/foundation/api/records/apps'
import type { Style } from '#/foundation/api/records/forms'
import { isFaceSwapCategory } from '../model/appCategory'
import { isFormApp } from '../model/appKind'
import { listOf, readStoredForm } from '../model/storedParam'
import { getFilterLevel, type LeveledItem, mergeRemixItems } from './filterLevel'
import type { PublishCounts } from './getUserLevel'

type StoredItem = LeveledItem & { prompt?: string; selectId?: string }

/** Nobody could change these on a phone. */
const OTHER_PARTS = ['video', 'wordArt', 'digital', 'action', 'animate']
const REMIX_MODELS: Style['sdVersion'][] = ['flux.1dev', 'flux.1schnell', 'qwen-image']

/** Whether this creator may make an app of their own from a copy of this one. */
export function canRemix({ resource }: Pick<Publication, 'resource'>, counts: PublishCounts): boolean {
  if (!isFormApp(resource) || isFaceSwapCategory(resource.appCategory)) return false
  const items = readStoredForm(resource.form) as StoredItem[]
  return (
    items.some(isOwnPart) &&
    !items.some(({ type }) => OTHER_PARTS.includes(type)) &&
    hasRemixModel(items, listOf(resource.styleArr)) &&
    getFilterLevel(mergeRemixItems(items)) <= getAllowance(counts)
  )
}

/** What makes an app what it is: the creator's words or pictures. */
function isOwnPart({ type, text, prompt, isLock, imgData }: StoredItem): boolean {
  if (type === 'description') return Boolean(text)
  if (type === 'videoGen') return Boolean(prompt)
  return (type === 'cnet' || type === 'groupPhoto') && Boolean(isLock && imgData)
}

/** The style decides which model draws. Older ones need more than words and a picture. */
export function hasRemixModel(items: Pick<StoredItem, 'type' | 'selectId'>[], styles: Style[]): boolean {
  if (!styles.length) return false
  const choice = items.find(({ type }) => type === 'style')
  if (!choice) return true
  const { sdVersion } = styles.find(({ id }) => id === choice.selectId) ?? styles[0]
  return REMIX_MODELS.includes(sdVersion)
}

/** The highest level of app that somebody may remix. Two published ones open the way to group photos. */
function getAllowance({ level1Count, level2Count, level3Count }: PublishCounts): number {
  if (level3Count >= 2) return 4
  return level1Count + level2Count >= 2 ? 3 : 2
}
