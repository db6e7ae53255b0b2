import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { GlobalFonts } from '@napi-rs/canvas'
import { OTHER_LETTERS } from '#/domain/canvases/draw/fitLetters'
import { folders } from '../sight/folders'

const FAMILY = /^[\w ]{1,40}$/
const SUBSETS = [
  'latin',
  'latin-ext',
  'cyrillic',
  'cyrillic-ext',
  'greek',
  'vietnamese',
  'devanagari',
  'japanese',
]
const known = new Map<string, string>()

/** A family in this style, with all the letters that our packages have of it; what they lack, others have. */
export function findLetters(family: string, fontStyle: string): string {
  const name = FAMILY.test(family) ? family : 'Inter'
  const isBold = fontStyle.includes('bold')
  const weight = /\b[1-9]00\b/.exec(fontStyle)?.[0] ?? (isBold ? '700' : '400')
  const slant = fontStyle.includes('italic') ? 'italic' : 'normal'
  const key = `${name} ${weight} ${slant}`
  const found = known.get(key)
  if (found) return found
  const file = name.toLowerCase().replaceAll(' ', '-')
  // Most faces come in one style, which then has to do.
  const styles = [`${weight}-${slant}`, `${weight}-normal`, '400-normal']
  const parts = SUBSETS.flatMap(subset => {
    const paths = styles.map(style => join(folders.fonts, file, `files/${file}-${subset}-${style}.woff2`))
    const path = paths.find(existsSync)
    return path && GlobalFonts.registerFromPath(path, `${key} ${subset}`) ? `"${key} ${subset}"` : []
  })
  const families = [...parts, OTHER_LETTERS].join(', ')
  known.set(key, families)
  return families
}
