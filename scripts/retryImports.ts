import { existsSync } from 'node:fs'
import { join, resolve } from 'node:path'
import type { Plugin } from 'vite'

const VITE_HELPER = /^\0vite\/preload-helper\.js$/
const OWN_HELPER = resolve(import.meta.dirname, '../src/foundation/pageServices/importPart.ts')
/** Their names change with what is in them. */
const BUILT_FILE = /^\/assets\/[^/]+-[\w-]{8}\.\w+$/

/** Lets a part of the client that got lost on its way be fetched again: see `importPart`. */
export function retryImports(): Plugin {
  return {
    name: 'retry-imports',
    enforce: 'pre',
    load: {
      filter: { id: VITE_HELPER },
      // The second one is for imports of which only a few names are used.
      handler: () => `
        import { importPart } from ${JSON.stringify(OWN_HELPER)}
        export const __vitePreload = importPart
        export const __vitePreloadThunk = (load, files) => importPart(load, files).then(read => read?.())`,
    },
    /** Browsers keep such files for good, as they should wherever the client is served: each travels once. */
    configurePreviewServer({ config, middlewares }) {
      const folder = resolve(config.root, config.build.outDir)
      middlewares.use(({ url = '' }, response, next) => {
        if (BUILT_FILE.test(url) && existsSync(join(folder, url)))
          response.setHeader('Cache-Control', 'public, max-age=31536000, immutable')
        next()
      })
    },
  }
}
