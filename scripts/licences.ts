import { appendFileSync, readFileSync } from 'node:fs'
import { join, resolve } from 'node:path'
import type { Plugin } from 'vite'

const FILE = 'licences.md'
const FONT = /node_modules\/(@fontsource\/[^/]+)\//

/** The package carries the licences of what is in it. Vite writes those of what scripts import; letters that only a style sheet names are missing there. */
export function licences(): Plugin {
  return {
    name: 'licences',
    apply: 'build',
    config: () => ({ build: { license: { fileName: FILE } } }),
    writeBundle({ dir = '' }, bundle) {
      const sources = Object.values(bundle).flatMap(file =>
        file.type === 'asset' ? file.originalFileNames : [],
      )
      const written = readFileSync(join(dir, FILE), 'utf8')
      const fonts = new Set(sources.flatMap(name => FONT.exec(name)?.[1] ?? []))
      const missing = [...fonts].filter(name => !written.includes(`\n## ${name} - `))
      const texts = missing.sort().map(name => {
        const folder = resolve(import.meta.dirname, '../node_modules', name)
        const { version, license } = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'))
        const text = readFileSync(join(folder, 'LICENSE'), 'utf8').trim()
        return `\n## ${name} - ${version} (${license})\n\n${text}\n`
      })
      appendFileSync(join(dir, FILE), texts.join(''))
    },
  }
}
