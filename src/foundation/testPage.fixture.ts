import { createServer, type RequestListener } from 'node:http'
import type { AddressInfo } from 'node:net'

/** Moves the test's page to an address, whatever its origin. */
export function visit(address: string): void {
  const page = globalThis as unknown as { happyDOM: { setURL(url: string): void } }
  page.happyDOM.setURL(address)
}

/** A server on any free port that answers as the test wants. The page moves there: from elsewhere it could not ask it. */
export async function startServer(answer: RequestListener, path = '/') {
  const server = createServer(answer)
  await new Promise<void>(resolve => server.listen(0, resolve))
  const url = `http://localhost:${(server.address() as AddressInfo).port}`
  visit(url + path)
  return { url, close: () => server.close() }
}
