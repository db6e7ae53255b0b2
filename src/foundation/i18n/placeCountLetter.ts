const RIGHT_TO_LEFT_MARK = '\u200f'

/**
 * Right to left, a short count begins with its letter, which has to stand to the right of the digits: "8.8K". Without
 * the mark, "K8.8" would be taken for a Latin word and shown as it is written.
 */
export function placeCountLetter(count: string): string {
  return count.replace(/^[KMB]/, letter => letter + RIGHT_TO_LEFT_MARK)
}
