import type { Server as HttpServer } from 'node:http'
import { resolve } from 'node:path'
import type { Connect } from 'vite'
import { createApp } from '../content/createApp'
import { Platform } from '../Platform'
import { drawAhead } from '../runs/drawAhead'

// Saving a file of the platform loads all of it anew: only this handle still knows the platform before it.
const handle = globalThis as { lunorPlatform?: Platform }

/** Answers in front of the development server or the preview. */
export function serve(httpServer: HttpServer, middlewares: Connect.Server) {
  if (handle.lunorPlatform) handle.lunorPlatform.close()
  else closeWithProcess()
  const { PLATFORM_DATA = '.platform', PLATFORM_FRESH, PLATFORM_SPEED, PLATFORM_PICTURES } = process.env
  // A fresh start is meant once, not at every restart that follows.
  delete process.env.PLATFORM_FRESH
  const running = new Platform({
    dataFolder: PLATFORM_DATA === 'memory' ? undefined : resolve(PLATFORM_DATA),
    isFresh: PLATFORM_FRESH === '1',
    speed: Number(PLATFORM_SPEED) || 1,
    isLively: true,
    hasSimplePictures: PLATFORM_PICTURES === 'simple',
  })
  handle.lunorPlatform = running
  running.attach(httpServer)
  // Journeys begin when it is there: in a fresh clone every picture has yet to be drawn.
  let isDrawn = false
  middlewares.use('/platform/drawn', (_, response) => {
    response.writeHead(isDrawn ? 204 : 503).end()
  })
  middlewares.use(createApp(running))
  drawAhead(running)
    .catch(console.error)
    .finally(() => {
      isDrawn = true
    })
}

function closeWithProcess() {
  process.once('exit', () => handle.lunorPlatform?.close())
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.once(signal, () => process.exit())
}
