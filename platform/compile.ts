import { randomUUID } from 'node:crypto'
import { statSync } from 'node:fs'
import { mkdir, readdir, readFile, rename, rm, stat, writeFile } from 'node:fs/promises'
import { dirname, join } from 'node:path'
import { pathToFileURL } from 'node:url'
import type { Plugin } from 'vite'

type Compiled = { files: string[]; worker: string; load: () => Promise<typeof import('./serving/serve')> }
/** What was compiled last: where it lies, and the state in which each file was. */
type Note = { name: string; files: Record<string, string> }

const FOLDER = join(import.meta.dirname, '../.cache/platform')
const NOTE = join(FOLDER, 'compiled.json')
// Written so that this file is compiled, too.
const OWN_FOLDER = /import\.meta\.dirname/g
const KEPT_MS = 24 * 60 * 60 * 1000

/**
 * Node.js runs no TypeScript: the code of the platform, and that of its workers, becomes plain files. They are kept
 * until a file changes, so that it starts in half the time.
 */
export async function compile(): Promise<Compiled> {
  const { name, files } = (await readNote()) ?? (await build())
  const folder = join(FOLDER, name)
  const load = () => import(/* @vite-ignore */ pathToFileURL(join(folder, 'serve.js')).href)
  return { files: Object.keys(files), worker: join(folder, 'worker.js'), load }
}

async function readNote(): Promise<Note | undefined> {
  try {
    const note: Note = JSON.parse(await readFile(NOTE, 'utf8'))
    return Object.entries(note.files).every(([file, state]) => stateOf(file) === state) ? note : undefined
  } catch {
    return undefined
  }
}

function stateOf(file: string): string {
  const { mtimeMs, size } = statSync(file)
  return `${mtimeMs} ${size}`
}

async function build(): Promise<Note> {
  const { build } = await import('vite')
  const files: Note['files'] = {}
  const result = await build({
    configFile: false,
    logLevel: 'error',
    root: import.meta.dirname,
    plugins: [keepPlaces(files)],
    build: {
      ssr: true,
      write: false,
      target: 'node20',
      rolldownOptions: { input: { serve: 'serving/serve.ts', worker: 'sight/worker.ts' } },
    },
  })
  const [{ output }] = [result].flat() as { output: { fileName: string; code: string }[] }[]
  const name = randomUUID()
  for (const { fileName, code } of output) {
    const file = join(FOLDER, name, fileName)
    await mkdir(dirname(file), { recursive: true })
    await writeFile(file, code)
  }
  const note = { name, files }
  const draft = join(FOLDER, `${name}.json`)
  await writeFile(draft, JSON.stringify(note))
  await rename(draft, NOTE)
  await clear()
  return note
}

/** Compiled code lies elsewhere, but looks for what lies beside its sources. */
function keepPlaces(files: Note['files']): Plugin {
  return {
    name: 'keep-places',
    enforce: 'pre',
    transform: {
      // What the bundler adds of its own lies nowhere.
      filter: { id: { exclude: /^\0/ } },
      handler(code, id) {
        files[id] = stateOf(id)
        return code.replaceAll(OWN_FOLDER, JSON.stringify(dirname(id)))
      },
    },
  }
}

/** Somebody may still run what was compiled an hour ago. */
async function clear() {
  for (const name of await readdir(FOLDER)) {
    const place = join(FOLDER, name)
    if (Date.now() - (await stat(place)).mtimeMs > KEPT_MS) await rm(place, { recursive: true, force: true })
  }
}
