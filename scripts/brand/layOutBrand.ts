import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { createPainter } from './createPainter'
import { BRANDS, type Brand } from './readBrand'

/** Where a brand has no drawing of its own, another of its logos will do. */
const STAND_INS = {
  'Vavuze_Logo.svg': 'logo.svg',
  'slogan.svg': 'logo.svg',
  'Loading_Transparency_Logo.svg': 'APP_ICON.svg',
  'favicon.svg': 'APP_ICON.svg',
}

const readFolder = (folder: string) =>
  readdirSync(folder)
    .filter(name => !name.endsWith('.html'))
    .map((name): [string, string] => [name, readFileSync(join(folder, name), 'utf8')])

/**
 * Lays together what the client takes from `#brand/`: the pictures that all brands share, in the brand's colour, and
 * over them what the brand has drawn itself.
 */
export function layOutBrand({ folder, color }: Brand, target: string): void {
  const paint = createPainter(color)
  const own = new Map(readFolder(folder))
  const files = new Map(readFolder(join(BRANDS, 'art')).map(([name, text]) => [name, paint(text)]))
  for (const [name, standIn] of Object.entries(STAND_INS)) files.set(name, own.get(standIn) ?? '')
  for (const [name, text] of own) files.set(name, text)

  mkdirSync(target, { recursive: true })
  for (const name of readdirSync(target)) if (!files.has(name)) rmSync(join(target, name))
  for (const [name, text] of files) {
    const file = join(target, name)
    // Somebody else may be reading: what stays the same is left alone.
    if (!existsSync(file) || readFileSync(file, 'utf8') !== text) writeFileSync(file, text)
  }
}
