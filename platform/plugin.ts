import type { Server as HttpServer } from 'node:http'
import { resolve } from 'node:path'
import type { Connect, Plugin } from 'vite'
import { createApp } from './createApp'
import { Platform } from './Platform'

type Host = { httpServer: unknown; middlewares: Connect.Server }

/** Serves the local platform on the port of the development server and of the preview. */
export function platform(): Plugin {
  let running: Platform | undefined

  const serve = ({ httpServer, middlewares }: Host) => {
    // Unit tests load this file too, but have no server: they start platforms of their own.
    if (!httpServer) return
    running = new Platform({
      dataFolder: resolve(process.env.PLATFORM_DATA || '.platform'),
      isFresh: process.argv.includes('--fresh') || process.env.PLATFORM_FRESH === '1',
      speed: Number(process.env.PLATFORM_SPEED) || 1,
    })
    running.attach(httpServer as HttpServer)
    middlewares.use(createApp(running))
  }
  process.once('exit', () => running?.close())

  return { name: 'platform', configureServer: serve, configurePreviewServer: serve }
}
