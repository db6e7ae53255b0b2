import type { Id } from '#/foundation/api/records/common'

/** What the level of a form depends on, as forms are stored. */
export interface LeveledItem {
  id?: Id
  type: string
  /** The prompt of a description, and its variables. */
  text?: string
  inputs?: readonly unknown[]
  /** The creator has chosen the picture: it lies at `path` and `imgData`. */
  isLock?: boolean
  path?: string
  imgData?: string
  position?: unknown
  strength?: number
  refIds?: Id[]
  refedIds?: Id[]
}

const GROUP_PHOTO = 'groupPhoto'

/** How hard an app is to build: 1 simple, 2 complex, 3 with a group photo. */
export function getFilterLevel(items: readonly LeveledItem[]): 1 | 2 | 3 {
  if (items.some(({ type }) => type === GROUP_PHOTO)) return 3
  const prompt = items.find(({ type, text }) => type === 'description' && text)
  const hasVariables = Boolean(prompt?.inputs?.length)
  const parts = Number(Boolean(prompt)) + items.filter(({ type, isLock }) => type === 'cnet' && isLock).length
  const makesVideo = items.some(({ type }) => type === 'videoGen')
  if (parts > 1 || hasVariables || (parts > 0 && makesVideo)) return 2
  return parts === 1 || makesVideo ? 1 : 2
}

const isPreset = ({ type, isLock, path, imgData, position }: LeveledItem) =>
  type === 'cnet' && Boolean(isLock && path && imgData) && typeof position !== 'number'

/** A picture that a form uses in several ways counts once. */
export function mergeRemixItems<Item extends LeveledItem>(items: readonly Item[]): readonly Item[] {
  if (items.some(({ type }) => type === 'meta')) return items
  const merged = new Map<unknown, Item>()
  for (const item of items) {
    const key = isPreset(item) ? `${item.path}::${item.imgData}` : item.id || item
    const first = merged.get(key)
    merged.set(key, first && isPreset(item) ? joinPresets(first, item) : (first ?? item))
  }

  const list = [...merged.values()]
  const group = list.find(({ type }) => type === GROUP_PHOTO)
  if (!group) return list
  const own = list.find(item => isPreset(item) && item.path === group.path && item.imgData === group.imgData)
  return [...list.filter(({ type }) => type !== 'cnet' && type !== GROUP_PHOTO), { ...own, ...group }]
}

const joinPresets = <Item extends LeveledItem>(first: Item, { strength = 0 }: Item): Item => ({
  ...first,
  strength: Math.max(first.strength ?? 0, strength),
  refIds: [...new Set(first.refIds)],
  refedIds: [...new Set(first.refedIds)],
})
