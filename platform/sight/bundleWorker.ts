import { createHash } from 'node:crypto'
import { existsSync } from 'node:fs'
import { mkdir, rename, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { folders } from './folders'

/** Node.js runs no TypeScript: the worker's code becomes one plain file, in a fraction of a second. */
export async function bundleWorker(): Promise<string> {
  const { build } = await import('vite')
  const result = await build({
    configFile: false,
    logLevel: 'error',
    root: import.meta.dirname,
    build: { ssr: 'worker.ts', write: false, target: 'node20' },
  })
  const [{ output }] = [result].flat() as { output: { code: string }[] }[]
  const [{ code }] = output
  const name = createHash('sha256').update(code).digest('hex').slice(0, 16)
  const path = join(folders.cache, `worker-${name}.mjs`)
  if (!existsSync(path)) {
    await mkdir(folders.cache, { recursive: true })
    await writeFile(`${path}.${process.pid}`, code)
    await rename(`${path}.${process.pid}`, path)
  }
  return path
}
