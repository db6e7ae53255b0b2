/*
 * Bundles the worker with Vite and returns the path of its first output file, in a cache folder
 * named after a hash of the code.
 */
import { createHash } from 'node:crypto'
import { existsSync } from 'node:fs'
import { mkdir, rename, writeFile } from 'node:fs/promises'
import { dirname, join } from 'node:path'
import { folders } from './folders'

/** Node.js runs no TypeScript: the worker's code becomes plain files, in a fraction of a second. */
export async function bundleWorker(): Promise<string> {
  const { build } = await import('vite')
  const result = await build({
    configFile: false,
    logLevel: 'error',
    root: import.meta.dirname,
    build: { ssr: 'worker.ts', write: false, target: 'node20' },
  })
  const [{ output }] = [result].flat() as { output: { fileName: string; code: string }[] }[]
  // The same code leads to the same folder, which is then used again without writing.
  const version = createHash('sha256')
  for (const { code } of output) version.update(code)
  const folder = join(folders.cache, `worker-${version.digest('hex').slice(0, 16)}`)
  if (!existsSync(folder)) {
    // Files are written to a draft of this process and renamed at the end, so the final folder
    // doesn't appear half filled.
    const draft = `${folder}.${process.pid}`
    for (const { fileName, code } of output) {
      await mkdir(dirname(join(draft, fileName)), { recursive: true })
      await writeFile(join(draft, fileName), code)
    }
    await rename(draft, folder)
  }
  return join(folder, output[0].fileName)
}
