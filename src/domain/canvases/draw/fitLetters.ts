/** Letters that join, or stand on each other: apart from one another they can't be read. */
const JOINED = /[\u0590-\u08ff\u0900-\u0d7f\u0e00-\u0eff\ufb50-\ufdff\ufe70-\ufeff]/
const RIGHT_TO_LEFT = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/

/** Draw what a face lacks, here and where a run is printed: another face would end its lines elsewhere. */
export const OTHER_LETTERS = 'Noto Sans Thai, Noto Sans Arabic, Noto Sans Devanagari, sans-serif'

/** What depends on the words, not on their style. Left out, the direction would be that of the page. */
export const fitLetters = (words: string, letterSpacing = 0) => ({
  letterSpacing: JOINED.test(words) ? 0 : letterSpacing,
  direction: RIGHT_TO_LEFT.test(words) ? ('rtl' as const) : ('ltr' as const),
})
