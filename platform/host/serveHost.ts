/*
 * Serves one build under several host names by rewriting the HTML as it leaves. The middleware
 * picks a change by the Host header, wraps the response and passes the request on; whichever
 * handler answers then writes into a buffer, and `end` changes the whole text and sends it. So
 * this must be registered before the handlers that send pages.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Express, Request, Response } from 'express'
import { toWidePage } from '../../scripts/widePage'

/** What each address changes in the page. */
const PAGES: Record<string, (page: string) => string> = {
  'app.localhost': page => putFirst(page, `<script src="${SCRIPT_ADDRESS}"></script>`),
  'desktop.localhost': toWidePage,
}
const SCRIPT_ADDRESS = '/platform/host.js'
const SCRIPT_FILES = ['hostSheet.js', 'androidHost.js'].map(name => join(import.meta.dirname, name))

/**
 * At app.localhost the page runs inside the Android app: the host's script comes before all others. At desktop.localhost
 * the same build starts the wide layout.
 */
export function serveHost(app: Express) {
  app.get(SCRIPT_ADDRESS, (_request, response) => {
    response.type('js').set('Cache-Control', 'no-store')
    response.send(SCRIPT_FILES.map(file => readFileSync(file, 'utf8')).join('\n'))
  })
  app.use((request, response, next) => {
    // The port is cut off: 'app.localhost:3000' finds 'app.localhost'. A host that is not listed
    // finds nothing and is served unchanged.
    const change = PAGES[(request.header('host') ?? '').split(':')[0]]
    if (request.method === 'GET' && change) changePage(request, response, change)
    next()
  })
}

/** Catches a page on its way out, whoever serves it. */
function changePage(request: Request, response: Response, change: (page: string) => string) {
  if (!request.accepts('html') || !request.header('accept')?.includes('text/html')) return
  // A shortened answer could not be changed.
  delete request.headers['accept-encoding']
  // Either of these two headers could bring a 304 without a body, and then there would be no page
  // to change.
  delete request.headers['if-none-match']
  delete request.headers['if-modified-since']
  const chunks: Buffer[] = []
  const { write, end, writeHead } = response
  const collect = (chunk: unknown, encoding: unknown) => {
    if (typeof chunk === 'string')
      chunks.push(Buffer.from(chunk, typeof encoding === 'string' ? (encoding as BufferEncoding) : 'utf8'))
    else if (chunk instanceof Uint8Array) chunks.push(Buffer.from(chunk))
  }
  let head: Parameters<typeof writeHead> | undefined
  // Held back, since headers once sent could not take the new length.
  response.writeHead = ((...values: Parameters<typeof writeHead>) => {
    head = values
    return response
  }) as typeof writeHead
  response.write = ((chunk: unknown, encoding: unknown) => {
    collect(chunk, encoding)
    return true
  }) as typeof write
  response.end = ((chunk: unknown, encoding: unknown) => {
    collect(chunk, encoding)
    // The real methods go back first; otherwise the `end` below would call this one again.
    Object.assign(response, { write, end, writeHead })
    if (head) applyHead(response, head)
    const body = Buffer.concat(chunks)
    const isPage = String(response.getHeader('content-type')).includes('text/html')
    const shown = isPage ? Buffer.from(change(body.toString())) : body
    // Counted in bytes after the change: the length that the handler set would cut a longer page
    // short.
    if (shown.length) response.setHeader('Content-Length', shown.length)
    response.end(shown)
    return response
  }) as typeof end
}

/**
 * `writeHead` takes an optional message before the headers, so the headers are found by being an
 * object, not by their place.
 */
function applyHead(response: Response, [status, ...rest]: unknown[]) {
  response.statusCode = Number(status)
  const headers = rest.find(value => typeof value === 'object' && value !== null) ?? {}
  for (const [name, value] of Object.entries(headers)) response.setHeader(name, value as string)
}

const putFirst = (page: string, script: string) =>
  page.replace(/<head[^>]*>/i, head => `${head}\n    ${script}`)
