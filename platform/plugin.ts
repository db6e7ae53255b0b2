import type { Server as HttpServer } from 'node:http'
import type { Plugin } from 'vite'
import { compile } from './compile'

/** Serves the local platform on the port of the development server and of the preview. */
export function platform(): Plugin {
  return {
    name: 'platform',
    async configureServer({ httpServer, middlewares, config, watcher }) {
      // Unit tests load this file too, but have no server: they start platforms of their own.
      if (!httpServer) return
      const { files, load } = await compile()
      // Saving one of them starts the server anew.
      config.configFileDependencies.push(...files)
      watcher.add(files)
      const { serve } = await load()
      serve(httpServer as HttpServer, middlewares)
    },
    async configurePreviewServer({ httpServer, middlewares }) {
      const { load } = await compile()
      const { serve } = await load()
      serve(httpServer as HttpServer, middlewares)
    },
  }
}
