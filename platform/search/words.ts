// Searching compares what is left of a word without the marks that people leave out or mistype.

/** Accents, and the vowel marks and the stretching of Arabic. */
const MARKS = /[\u0300-\u036f\u064b-\u065f\u0670\u0640]/g
/** Letters that are no letter with a mark, but are typed as one. */
const ALIKE: Record<string, string> = {
  ß: 'ss',
  ı: 'i',
  ø: 'o',
  ł: 'l',
  đ: 'd',
  æ: 'ae',
  œ: 'oe',
  ة: 'ه',
  ى: 'ي',
}
const ALIKE_LETTERS = new RegExp(`[${Object.keys(ALIKE).join('')}]`, 'g')
const KATAKANA = /[\u30a1-\u30f6]/g
const KATAKANA_TO_HIRAGANA = -0x60
/** Chinese, Japanese and Thai put no blanks between words. */
const UNSPACED = /[\u3040-\u30ff\u3400-\u9fff\u0e00-\u0e7f]/

export function simplify(text: string): string {
  return text
    .normalize('NFKD')
    .replace(MARKS, '')
    .normalize('NFC')
    .toLowerCase()
    .replace(ALIKE_LETTERS, letter => ALIKE[letter])
    .replace(KATAKANA, letter => String.fromCharCode(letter.charCodeAt(0) + KATAKANA_TO_HIRAGANA))
}

export const isUnspaced = (word: string) => UNSPACED.test(word)

const segmenter = new Intl.Segmenter(undefined, { granularity: 'word' })

/** The words of a simplified text, each once. */
export function splitWords(text: string): string[] {
  const parts = isUnspaced(text)
    ? [...segmenter.segment(text)].filter(({ isWordLike }) => isWordLike).map(({ segment }) => segment)
    : text.split(/[^\p{L}\p{M}\p{N}]+/u)
  return [...new Set(parts.filter(Boolean))]
}

/** How well a word of a text answers a word that was typed: 1 is the same. */
export function compareWords(typed: string, word: string): number {
  if (typed === word) return 1
  // "boat" finds "boats" and "boathouse", and the other way round.
  if (typed.length > 1 && word.startsWith(typed)) return 0.8
  if (word.length > 3 && typed.startsWith(word)) return 0.7
  return typed.length > 3 && word.includes(typed) ? 0.5 : 0
}

/** True for a slip of the finger: a letter too many, too few, wrong, or two in the wrong order; two in a long word. */
export function isTypoOf(typed: string, word: string): boolean {
  const allowed = typed.length > 7 ? 2 : typed.length > 3 ? 1 : 0
  if (!allowed || Math.abs(typed.length - word.length) > allowed || typed[0] !== word[0]) return false
  return countSlips(typed, word) <= allowed
}

function countSlips(a: string, b: string): number {
  let before: number[] = []
  let last = Array.from({ length: b.length + 1 }, (_, index) => index)
  for (let row = 1; row <= a.length; row++) {
    const next = [row]
    for (let column = 1; column <= b.length; column++) {
      const isSame = a[row - 1] === b[column - 1]
      const isSwapped = row > 1 && column > 1 && a[row - 1] === b[column - 2] && a[row - 2] === b[column - 1]
      next[column] = Math.min(
        last[column] + 1,
        next[column - 1] + 1,
        last[column - 1] + (isSame ? 0 : 1),
        isSwapped ? before[column - 2] + 1 : Number.POSITIVE_INFINITY,
      )
    }
    before = last
    last = next
  }
  return last[b.length]
}
