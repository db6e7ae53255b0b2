import { changeItem } from './changeItems'
import { type FormItem, findItem } from './FormItem'
import { resultShape } from './resultShape'

/** Lets go of the picture of the creator's letters if it shows others than the form has by now, or has another shape. */
export function dropOldWord(items: FormItem[], before: FormItem[]): FormItem[] {
  const [word, earlier] = [findItem(items, 'wordArt'), findItem(before, 'wordArt')]
  if (!word?.imgData) return items
  const isSame =
    word.canvasInfo === earlier?.canvasInfo &&
    word.artType === earlier.artType &&
    resultShape(items) === resultShape(before)
  return isSame ? items : changeItem(items, { id: word.id, imgData: '' })
}
