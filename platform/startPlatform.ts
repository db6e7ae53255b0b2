import { createServer } from 'node:http'
import type { AddressInfo, Socket } from 'node:net'
import { createApp } from './content/createApp'
import { Platform, type PlatformOptions } from './Platform'

type TestPage = { happyDOM?: { setURL(url: string): void } }

export type StartedPlatform = { url: string; platform: Platform; close: () => Promise<void> }

/**
 * A platform of its own for a test: a fresh world in memory, on any free port unless one is named. The test's page, if
 * it has one, moves there: from elsewhere it could not ask the platform anything.
 */
export async function startPlatform({
  port = 0,
  ...options
}: PlatformOptions & { port?: number } = {}): Promise<StartedPlatform> {
  const platform = new Platform({ speed: 50, ...options })
  const server = createServer(createApp(platform))
  const connections = new Set<Socket>()
  server.on('connection', connection => {
    connections.add(connection)
    connection.once('close', () => connections.delete(connection))
  })
  platform.attach(server)
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject)
    server.listen(port, 'localhost', resolve)
  })
  const url = `http://localhost:${(server.address() as AddressInfo).port}`
  ;(globalThis as TestPage).happyDOM?.setURL(`${url}/`)
  const close = async () => {
    platform.close()
    const closed = new Promise(resolve => server.close(resolve))
    // Realtime connections are no requests any more: the server itself would wait for them.
    for (const connection of connections) connection.destroy()
    await closed
  }
  return { url, platform, close }
}
