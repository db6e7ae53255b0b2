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

const DRAWN = /\.(svg|css)$/

const readFolder = (folder: string) =>
  readdirSync(folder, { withFileTypes: true })
    .filter(entry => entry.isFile() && !/^\.|\.html$/.test(entry.name))
    .map(({ name }): [string, Buffer] => [name, readFileSync(join(folder, name))])

/**
 * Lays together what the client takes from `#brand/`: the pictures that all brands share, in the brand's colour, and
 * over them what the brand has drawn itself.
 */
export function layOutBrand({ folder, color }: Brand, target: string): void {
  const paint = createPainter(color)
  const own = new Map(readFolder(folder))
  const files = new Map(readFolder(join(BRANDS, 'art')))
  for (const [name, content] of files)
    if (DRAWN.test(name)) files.set(name, Buffer.from(paint(content.toString())))
  for (const [name, standIn] of Object.entries(STAND_INS)) files.set(name, own.get(standIn) ?? Buffer.of())
  for (const [name, content] of own) files.set(name, content)

  mkdirSync(target, { recursive: true })
  for (const name of readdirSync(target)) if (!files.has(name)) rmSync(join(target, name))
  for (const [name, content] of files) {
    const file = join(target, name)
    // Somebody else may be reading: what stays the same is left alone.
    if (!existsSync(file) || !readFileSync(file).equals(content)) writeFileSync(file, content)
  }
}
