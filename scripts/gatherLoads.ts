import { readdirSync, readFileSync } from 'node:fs'
import { dirname, join, resolve } from 'node:path'
import type { Plugin } from 'vite'

const SOURCES = resolve(import.meta.dirname, '../src')
/** The files that name screens: the features' rows, tabs and pages. */
const NAMES_SCREENS = /\/src\/(features\/.*honeViews\.ts|phone\/.*\.tsx?)$/
const LIST = /\/src\/navigation\/screenParts\.ts$/
const LOAD = /\(\) =>\s+import\('(.+)'\)(\.then\(m => m\.\w+\))/g

const resolvePart = (part: string, from: string) =>
  part.startsWith('#/') ? join(SOURCES, part.slice(2)) : join(dirname(from), part)

/**
 * Puts what loads screens into a list of its own, `screenParts`. Who names a screen mostly travels with the start, and
 * the files that all screens load would weigh more there than the rest of their rows.
 */
export function gatherLoads(comesSoon: (part: string) => boolean): Plugin {
  const loads = new Set<string>()
  const toLoad = (from: string, part: string, pick: string) =>
    `() => import(${JSON.stringify(resolvePart(part, from))})${pick}`
  return {
    name: 'gather-loads',
    apply: 'build',
    buildStart() {
      loads.clear()
      const files = readdirSync(SOURCES, { recursive: true, encoding: 'utf8' }).map(name =>
        join(SOURCES, name),
      )
      for (const from of files.filter(file => NAMES_SCREENS.test(file)))
        for (const [, part, pick] of readFileSync(from, 'utf8').matchAll(LOAD))
          if (!comesSoon(resolvePart(part, from))) loads.add(toLoad(from, part, pick))
    },
    transform: {
      // Before the other plugins: afterwards it would read differently.
      order: 'pre',
      filter: { id: [NAMES_SCREENS, LIST] },
      handler(code, id) {
        const list = [...loads]
        if (LIST.test(id)) return { code: `export const screenParts = [${list}]`, map: null }
        const rows = code.replace(LOAD, (load, part, pick) => {
          const place = list.indexOf(toLoad(id, part, pick))
          return place < 0 ? load : `() => loadScreenPart(${place})`
        })
        return { code: `import { loadScreenPart } from '#/navigation/loadScreenPart'\n${rows}`, map: null }
      },
    },
  }
}
