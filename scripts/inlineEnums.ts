/*
 * Gathers enumeration members from all sources into one map as a build starts, then swaps the
 * `Name.Member` uses it knows for their literals.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join, resolve } from 'node:path'
import type { Plugin } from 'vite'

const SOURCES = resolve(import.meta.dirname, '../src')
const ENUM = /^(?:export )?enum (\w+) \{$(.*?)^\}$/gms
/**
 * The value keeps its quotes, so it can stand in code as it is. A member without a written-out
 * value isn't gathered and stays a lookup.
 */
const MEMBER = /^ {2}(\w+) = ('.*'|-?\d+),$/gm

/** Writes what an enumeration's names stand for in their place. Their lists would weigh 5 KB in every start. */
export function inlineEnums(): Plugin {
  const values = new Map<string, string>()
  return {
    name: 'inline-enums',
    apply: 'build',
    enforce: 'pre',
    buildStart() {
      // Else a value changed between two builds would pass for a clash below.
      values.clear()
      const files = readdirSync(SOURCES, { recursive: true, encoding: 'utf8' })
      for (const file of files.filter(name => /\.tsx?$/.test(name)))
        for (const [, name, members] of readFileSync(join(SOURCES, file), 'utf8').matchAll(ENUM))
          for (const [, member, value] of members.matchAll(MEMBER)) {
            const key = `${name}.${member}`
            // Keys name no file: `Kind.A` as 1 in one and 2 in another stops the build, equal
            // values pass.
            if ((values.get(key) ?? value) !== value) throw new Error(`Two enumerations are called ${name}`)
            values.set(key, value)
          }
    },
    transform: {
      filter: { id: /\/src\/.*\.tsx?$/ },
      // `Math.PI` isn't in the map and stays; in `a.Kind.A` the dot before `Kind` prevents a
      // match.
      handler: code => ({
        code: code.replace(/(?<![\w.])[A-Z]\w+\.\w+/g, name => values.get(name) ?? name),
        map: null,
      }),
    },
  }
}
