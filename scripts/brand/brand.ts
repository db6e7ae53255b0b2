/*
 * A Vite plugin that reads the chosen brand once, in `config`, and keeps it for the hooks that run
 * later. Pages are filled, styles painted and pictures laid out from that one reading, in a build
 * as on the development server. The two differ in the legal pages: a build renames them, the
 * server rewrites their requests.
 */
import { join, relative, resolve } from 'node:path'
import { loadEnv, type Plugin } from 'vite'
import { fillPage } from './fillPage'
import { layOutBrand } from './layOutBrand'
import { paintStyles } from './paintStyles'
import { BRANDS, type Brand, readBrand } from './readBrand'

const ROOT = resolve(import.meta.dirname, '../..')
const PAGES = resolve(ROOT, 'web_offline')
const TARGET = join(PAGES, 'brand')
const SHARED_PAGES = ['index', 'faq', 'offline']
const LEGAL_PAGES = ['privacy-policy', 'privacy-terms']

/** Makes the client one brand's: its name in the pages, its colour everywhere, its pictures at `#brand/`. */
export function brand(): Plugin {
  let current: Brand
  return {
    name: 'brand',
    enforce: 'pre',
    config(_, { mode }) {
      // Throws when the brand has faults, before anything is laid out or built.
      current = readBrand(loadEnv(mode, ROOT))
      layOutBrand(current, TARGET)
      const pages = [
        ...SHARED_PAGES.map(page => join(PAGES, page)),
        ...LEGAL_PAGES.map(page => join(current.folder, page)),
      ]
      return {
        build: { rolldownOptions: { input: pages.map(page => `${page}.html`) } },
        css: { postcss: { plugins: [paintStyles(current.color)] } },
      }
    },
    transformIndexHtml: { order: 'pre', handler: page => fillPage(page, current) },
    /** The legal pages lie with the brand, and are found below its name. */
    generateBundle: {
      order: 'post',
      // Runs after Vite has made the pages. For the brand "lunor",
      // "assets/lunor/privacy-policy.html" becomes "lunor/privacy-policy.html".
      handler(_, bundle) {
        for (const page of LEGAL_PAGES) {
          const built = bundle[`${relative(PAGES, current.folder)}/${page}.html`]
          if (built?.type !== 'asset') continue
          delete bundle[built.fileName]
          this.emitFile({ type: 'asset', fileName: `${current.path}/${page}.html`, source: built.source })
        }
      },
    },
    configureServer({ middlewares, watcher }) {
      middlewares.use((request, _, next) => {
        const page = LEGAL_PAGES.find(name => request.url?.startsWith(`/${current.path}/${name}`))
        // The same move for the server, the other way round: it leads from the brand's address to
        // where the file lies.
        if (page) request.url = `/${relative(PAGES, current.folder)}/${page}.html`
        next()
      })
      watcher.on('change', file => {
        // Uses the values read at the start; files that come out the same aren't written again.
        if (file.startsWith(BRANDS)) layOutBrand(current, TARGET)
      })
    },
  }
}
