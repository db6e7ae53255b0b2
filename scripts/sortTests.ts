import { readdirSync, readFileSync } from 'node:fs'
import { join, resolve } from 'node:path'

const ROOT = resolve(import.meta.dirname, '..')
/** Whose packages only run in a process, or a thread, as Node.js starts it. */
const PLATFORM = /from '[./]*\/platform\/|clientPage\.fixture/

/** The client's tests that start no platform. They can share a process, with a page for each file: that is four times as quick. */
export function findPageTests(): string[] {
  return readdirSync(join(ROOT, 'src'), { recursive: true, encoding: 'utf8' })
    .filter(name => /\.test\.tsx?$/.test(name))
    .map(name => `src/${name.replaceAll('\\', '/')}`)
    .filter(name => !PLATFORM.test(readFileSync(join(ROOT, name), 'utf8')))
}
