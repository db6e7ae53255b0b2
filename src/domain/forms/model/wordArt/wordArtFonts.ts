/*
 * Loads the web fonts that word art is drawn and measured with. A stored family name leads through
 * FONT_CUTS to a package and cut, these pick files from the glob, and each file is registered with
 * the document under the stored name. Callers wait for the promise and then measure again, since
 * widths taken earlier came from a fallback font.
 */
import { LogCategory, logger } from '#/foundation/log/logger'

/** The families that word art is stored with. */
export const WordArtFont = {
  Inter: 'Inter',
  Berkshire: 'Berkshire Swash',
  Fredoka: 'Fredoka One',
  Limelight: 'Limelight',
  Lobster: 'Lobster',
  Kalam: 'Kalam',
  Yeseva: 'Yeseva One',
  Staatliches: 'Staatliches',
  MPLUSRounded1c: 'MPLUS Rounded',
  OpenSans: 'Open Sans',
  OleoScriptSwashCaps: 'Oleo Script Swash Caps',
  Lexend: 'Lexend',
  ComicNeue: 'Comic Neue',
} as const

/** Packages and cuts that the families are drawn with. */
const FONT_CUTS: Record<string, string> = {
  [WordArtFont.Inter]: 'inter 400-normal',
  [WordArtFont.Berkshire]: 'berkshire-swash 400-normal',
  [WordArtFont.Fredoka]: 'fredoka-one 400-normal',
  [WordArtFont.Limelight]: 'limelight 400-normal',
  [WordArtFont.Lobster]: 'lobster 400-normal',
  [WordArtFont.Kalam]: 'kalam 400-normal',
  [WordArtFont.Yeseva]: 'yeseva-one 400-normal',
  [WordArtFont.Staatliches]: 'staatliches 400-normal',
  [WordArtFont.MPLUSRounded1c]: 'm-plus-rounded-1c 900-normal',
  [WordArtFont.OpenSans]: 'open-sans 400-normal',
  [WordArtFont.OleoScriptSwashCaps]: 'oleo-script-swash-caps 700-normal',
  [WordArtFont.Lexend]: 'lexend 400-normal',
  [WordArtFont.ComicNeue]: 'comic-neue 700-italic',
}

// A family whose package is not installed is drawn in the system's font.
const FONT_FILES = import.meta.glob<string>(
  [
    '../../../../../node_modules/@fontsource/{inter,berkshire-swash,fredoka-one,limelight,lobster,kalam}/files/*-{latin,latin-ext}-400-normal.woff2',
    '../../../../../node_modules/@fontsource/{yeseva-one,staatliches,open-sans,lexend}/files/*-{latin,latin-ext}-400-normal.woff2',
    '../../../../../node_modules/@fontsource/m-plus-rounded-1c/files/*-{latin,latin-ext}-900-normal.woff2',
    '../../../../../node_modules/@fontsource/oleo-script-swash-caps/files/*-{latin,latin-ext}-700-normal.woff2',
    '../../../../../node_modules/@fontsource/comic-neue/files/*-latin-700-italic.woff2',
  ],
  { query: '?url', import: 'default', exhaustive: true },
)

/**
 * Holds promises rather than results, so calls made during a load share it.
 */
const loads = new Map<string, Promise<void>>()

/** Makes a family available, once for the life of the page. Ends when its files are there or have failed. */
export function loadWordArtFont(family: string): Promise<void> {
  const load = loads.get(family) ?? loadFiles(family)
  // A failed family is kept as well: loadFiles logs file errors instead of rejecting, so later
  // calls do not try again.
  loads.set(family, load)
  return load
}

async function loadFiles(family: string) {
  // An unknown family gives an empty name, which matches no file, and the load ends at once
  // without an error.
  const [name, cut] = (FONT_CUTS[family] ?? '').split(' ')
  // The slashes demand the whole folder name, and the dot the end of the cut: Inter looks for
  // /inter/ and -400-normal. in the path.
  const files = Object.entries(FONT_FILES).filter(
    ([path]) => name && path.includes(`/${name}/`) && path.includes(`-${cut}.`),
  )
  await Promise.all(
    files.map(async ([, readUrl]) => {
      // Caught for each file, so that one failure does not end the wait for the others.
      try {
        // Must carry the stored family name, not the package's, because fontOf asks for that one.
        const face = new FontFace(family, `url(${await readUrl()})`)
        document.fonts.add(await face.load())
      } catch (error) {
        logger.error(LogCategory.APP_BUILD, 'Font loading failed: ', error)
      }
    }),
  )
}
