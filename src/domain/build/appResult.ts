import { type FormItem, findItem } from '#/domain/forms/model/FormItem'

/** What an app makes, as the report of its publishing names it. */
export function appResult(items: FormItem[]): string {
  if (findItem(items, 'videoGen') || findItem(items, 'video')) return 'ai_video'
  return findItem(items, 'faceSwap') ? 'faceswap' : 'orvo'
}
