import { join } from 'node:path'

/** Where workers find what they read, and keep what they have seen. */
export const folders = {
  weights: process.env.SIGHT_WEIGHTS ?? join(import.meta.dirname, 'weights'),
  nets: join(import.meta.dirname, 'nets'),
  cache: join(import.meta.dirname, '../../.cache/sight'),
  wardrobe: join(import.meta.dirname, '../pictures/wardrobe'),
  words: join(import.meta.dirname, '../pictures/words'),
  drawings: join(import.meta.dirname, '../../node_modules/@iconify-json/noto'),
  symbols: join(import.meta.dirname, '../../.cache/words'),
  fonts: join(import.meta.dirname, '../../node_modules/@fontsource'),
}
