import { join } from 'node:path'
import { workerData } from 'node:worker_threads'

export type Folders = Record<'weights' | 'cache' | 'words' | 'drawings' | 'symbols' | 'fonts', string>

/** The worker's code lies elsewhere when it runs: it is told where these are. */
export const folders: Folders = workerData?.folders ?? {
  weights: join(import.meta.dirname, 'weights'),
  cache: join(import.meta.dirname, '../../.cache/sight'),
  words: join(import.meta.dirname, '../pictures/words'),
  drawings: join(import.meta.dirname, '../../node_modules/@iconify-json/noto'),
  symbols: join(import.meta.dirname, '../../.cache/words'),
  fonts: join(import.meta.dirname, '../../node_modules/@fontsource'),
}
