import { i18n } from './i18n'
import { placeCountLetter } from './placeCountLetter'

/** How often an app was run, from a count that is formatted already ("1", "2", "1.2K"). */
export function runCountLabel(count: string): string {
  const key = count === '1' ? 'AppDetails_RunCount_Label' : 'AppDetails_RunCounts_Label'
  return i18n.get(key, { number: placeCountLetter(count) })
}
