import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { GlobalFonts } from '@napi-rs/canvas'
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

/** A family with all the letters that our packages have of it; what they lack, the machine has. */
export function findLetters(family: string, isBold: boolean): string {
  const name = FAMILY.test(family) ? family : 'Inter'
  const weight = isBold ? 700 : 400
  const key = `${name} ${weight}`
  const found = known.get(key)
  if (found) return found
  const file = name.toLowerCase().replaceAll(' ', '-')
  const parts = SUBSETS.flatMap(subset => {
    const path = join(folders.fonts, file, `files/${file}-${subset}-${weight}-normal.woff2`)
    return existsSync(path) && GlobalFonts.registerFromPath(path, `${key} ${subset}`)
      ? `"${key} ${subset}"`
      : []
  })
  const families = [...parts, 'sans-serif'].join(', ')
  known.set(key, families)
  return families
}
