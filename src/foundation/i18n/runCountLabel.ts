import { i18n } from './i18n'

const RIGHT_TO_LEFT_MARK = '\u200f'

/** How often an app was run, from a count that is formatted already ("1", "2", "1.2K"). */
export function runCountLabel(count: string): string {
  const key = count === '1' ? 'AppDetails_RunCount_Label' : 'AppDetails_RunCounts_Label'
  return i18n.get(key, { number: placeCountLetter(count) })
}

/**
 * Right to left, a short count begins with its letter, which has to stand to the right of the digits: "8.8K". Without
 * the mark, "K8.8" would be taken for a Latin word and shown as it is written.
 */
export function placeCountLetter(count: string): string {
  return count.replace(/^[KMB]/, letter => letter + RIGHT_TO_LEFT_MARK)
}
