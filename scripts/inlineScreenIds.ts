import { readFileSync } from 'node:fs'
import { resolve } from 'node:path'
import type { Plugin } from 'vite'

const SOURCE = resolve(import.meta.dirname, '../src/foundation/popupIds.ts')

/** Writes screens' numbers in the place of their names, whose list would weigh 3 KB in every start. */
export function inlineScreenIds(): Plugin {
  const numbers = new Map(
    [...readFileSync(SOURCE, 'utf8').matchAll(/^ {2}(\w+) = (\d+),$/gm)].map(([, name, number]) => [
      name,
      number,
    ]),
  )
  return {
    name: 'inline-screen-ids',
    apply: 'build',
    enforce: 'pre',
    transform: {
      filter: { id: /\/src\/.*\.tsx?$/, code: 'PopupId.' },
      handler: code => ({
        code: code.replace(/\bPopupId\.(\w+)/g, (whole, name) => numbers.get(name) ?? whole),
        map: null,
      }),
    },
  }
}
