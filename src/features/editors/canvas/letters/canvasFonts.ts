import { wait } from '#/foundation/util/wait'

/** The faces to choose from, with the weights that each has. The first is the one it comes in. */
export const CANVAS_FONTS = {
  Inter: ['400', '500', '700'],
  'Berkshire Swash': ['400'],
  'Fredoka One': ['400'],
  Limelight: ['400'],
  Lobster: ['400'],
  Kalam: ['400', '300', '700'],
  'Yeseva One': ['400'],
  Staatliches: ['400'],
} as const

export type CanvasFont = keyof typeof CANVAS_FONTS

export const isCanvasFont = (family: string): family is CanvasFont => Object.hasOwn(CANVAS_FONTS, family)

/** Each has the letters of all languages that its face knows, and browsers fetch those that are used. */
const CUTS: Record<string, (() => Promise<unknown>) | undefined> = {
  'Inter 400': () => import('@fontsource/inter/400.css'),
  'Inter 500': () => import('@fontsource/inter/500.css'),
  'Inter 700': () => import('@fontsource/inter/700.css'),
  'Inter 400 italic': () => import('@fontsource/inter/400-italic.css'),
  'Inter 500 italic': () => import('@fontsource/inter/500-italic.css'),
  'Inter 700 italic': () => import('@fontsource/inter/700-italic.css'),
  'Berkshire Swash 400': () => import('@fontsource/berkshire-swash/400.css'),
  'Fredoka One 400': () => import('@fontsource/fredoka-one/latin-400.css'),
  'Limelight 400': () => import('@fontsource/limelight/400.css'),
  'Lobster 400': () => import('@fontsource/lobster/400.css'),
  'Kalam 300': () => import('@fontsource/kalam/300.css'),
  'Kalam 400': () => import('@fontsource/kalam/400.css'),
  'Kalam 700': () => import('@fontsource/kalam/700.css'),
  'Yeseva One 400': () => import('@fontsource/yeseva-one/400.css'),
  'Staatliches 400': () => import('@fontsource/staatliches/400.css'),
}

/** What nobody can read for so long is drawn in other letters. */
const PATIENCE_MS = 3000

export interface Letters {
  text: string
  fontFamily: string
  fontStyle: string
}

const known = new Set<string>()

const cutOf = ({ fontFamily, fontStyle }: Letters) =>
  [fontFamily, readWeight(fontStyle), ...(isItalic(fontStyle) ? ['italic'] : [])].join(' ')

export const isItalic = (fontStyle: string) => /\bitalic\b/.test(fontStyle)
export const readWeight = (fontStyle: string) =>
  /\b[1-9]00\b/.exec(fontStyle)?.[0] ?? (fontStyle.includes('bold') ? '700' : '400')

/** What a browser calls them. The size makes no difference. */
const fontOf = ({ fontFamily, fontStyle }: Letters) => `${fontStyle} 16px "${fontFamily.replaceAll('"', '')}"`

/** Whether these words can be drawn and measured as they will stay. */
export function hasLetters(letters: Letters): boolean {
  const cut = cutOf(letters)
  return !CUTS[cut] || (known.has(cut) && document.fonts.check(fontOf(letters), letters.text))
}

/** Ends when these words can be drawn, or when it takes too long. */
export async function loadLetters(letters: Letters): Promise<void> {
  const cut = cutOf(letters)
  const load = async () => {
    await CUTS[cut]?.()
    known.add(cut)
    await document.fonts.load(fontOf(letters), letters.text)
  }
  await Promise.race([load().catch(() => known.add(cut)), wait(PATIENCE_MS)])
}
