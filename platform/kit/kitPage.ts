import type { Server as HttpServer, ServerResponse } from 'node:http'
import { relative } from 'node:path'
import { fileURLToPath } from 'node:url'
import react from '@vitejs/plugin-react'
import { createServer, type Plugin, type ViteDevServer } from 'vite'
import { brand } from '../../scripts/brand/brand'

const PAGE = '/platform/kit'
const ROOT = fileURLToPath(new URL('../../web_offline', import.meta.url))
const SOURCES = fileURLToPath(new URL('../../src', import.meta.url))
const ENTRIES: Record<string, string> = {
  [PAGE]: `${SOURCES}/ui-kit/kitPage/main.tsx`,
  /** The canvas editor, without the workflow around it. */
  [`${PAGE}/canvas`]: `${SOURCES}/features/editors/canvas/testPage/main.tsx`,
}

const pathOf = (url = '') => url.split('?')[0].replace(/\/$/, '')

async function sendPage(server: ViteDevServer, response: ServerResponse, entry: string) {
  const { base } = server.config
  const page = `<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1, viewport-fit=cover" />
    <title>Kit</title>
    <link rel="icon" href="data:," />
  </head>
  <body>
    <div id="root"></div>
    <script type="module" src="/@fs${entry}"></script>
  </body>
</html>`
  response.setHeader('content-type', 'text/html')
  response.end(await server.transformIndexHtml(`${base}kit.html`, page))
}

/** Shows the UI kit at /platform/kit, and the canvas editor below it, always from the sources: no build contains these pages. */
export function kitPage(): Plugin {
  return {
    name: 'kit-page',
    // What only this page needs would otherwise turn up late, and load every open page anew.
    config: () => ({
      optimizeDeps: { entries: ['*.html', ...Object.values(ENTRIES).map(entry => relative(ROOT, entry))] },
    }),
    configureServer(server) {
      server.middlewares.use((request, response, next) => {
        const entry = ENTRIES[pathOf(request.url)]
        if (entry) sendPage(server, response, entry).catch(next)
        else next()
      })
    },
    configurePreviewServer(preview) {
      // The preview only knows the build, so the page gets a small development server of its own when first asked for.
      let starting: Promise<ViteDevServer> | undefined
      const start = () =>
        createServer({
          configFile: false,
          mode: preview.config.mode,
          root: ROOT,
          base: `${PAGE}/`,
          cacheDir: `${ROOT}/../node_modules/.vite-kit`,
          plugins: [brand(), react()],
          server: { middlewareMode: true, hmr: { server: preview.httpServer as HttpServer } },
          appType: 'custom',
        })
      preview.middlewares.use((request, response, next) => {
        if (!pathOf(request.url).startsWith(PAGE)) return next()
        starting ??= start()
        starting
          .then(server => {
            const entry = ENTRIES[pathOf(request.url)]
            if (entry) return sendPage(server, response, entry)
            server.middlewares(request, response, next)
          })
          .catch(next)
      })
    },
  }
}
