/*
 * Packs text answers on their way out by replacing `writeHead`, `write` and `end` of the response
 * before the next handler runs. `writeHead` decides, once the headers are known, whether a packer
 * is set up. From then on chunks go into the packer, and what it gives out goes to the original
 * methods; without a packer they go there directly.
 */
import { constants, createBrotliCompress, createGzip } from 'node:zlib'
import type { NextFunction, Request, Response } from 'express'

// Pictures, films and fonts are packed already.
const PACKABLE = /^(text\/|image\/svg|application\/(json|javascript|manifest|xml))/
/** Less than this fits into one packet either way. */
const WORTHWHILE_BYTES = 1000
const BROTLI_OPTIONS = {
  params: { [constants.BROTLI_PARAM_QUALITY]: 5, [constants.BROTLI_PARAM_MODE]: constants.BROTLI_MODE_TEXT },
}

/** Sends texts of all kinds packed, whoever writes them: answers, pages, scripts, language packs. */
export function compressAnswers(request: Request, response: Response, next: NextFunction) {
  const accepted = String(request.headers['accept-encoding'] ?? '')
  const encoding = accepted.includes('br') ? 'br' : accepted.includes('gzip') ? 'gzip' : undefined
  // An answer to HEAD has no body, and a range counts the bytes of the unpacked file, so both pass
  // untouched.
  if (!encoding || request.method === 'HEAD' || request.headers.range) return next()
  // Nobody behind us shall pack them, too.
  delete request.headers['accept-encoding']

  // The originals are kept because packed parts must go around the replacements, or they would be
  // packed again.
  const { writeHead, write, end } = response
  let packer: ReturnType<typeof createGzip> | ReturnType<typeof createBrotliCompress> | undefined
  const isPackable = (status: number) => {
    // A length of 999 stays plain and 1000 is packed; an unknown length counts as large enough.
    const length = response.getHeader('content-length')
    return (
      status === 200 &&
      !response.getHeader('content-encoding') &&
      PACKABLE.test(String(response.getHeader('content-type'))) &&
      (length === undefined || Number(length) >= WORTHWHILE_BYTES)
    )
  }

  response.writeHead = ((status: number, ...rest: unknown[]) => {
    // A status message may stand before the headers, so the first object is taken. Its entries
    // must be set on the response before `isPackable` reads them there.
    const headers = rest.find(value => typeof value === 'object' && value !== null) ?? {}
    for (const [name, value] of Object.entries(headers)) response.setHeader(name, value as string)
    if (isPackable(status)) {
      // The length was that of the unpacked body and would no longer match.
      response.removeHeader('content-length')
      response.removeHeader('accept-ranges')
      response.setHeader('Content-Encoding', encoding)
      response.vary('Accept-Encoding')
      packer = encoding === 'br' ? createBrotliCompress(BROTLI_OPTIONS) : createGzip()
      packer.on('data', part => {
        // A full connection pauses the packer until the response drains, so that packed parts do
        // not pile up in memory.
        if (!write.call(response, part, 'utf8')) packer?.pause()
      })
      packer.on('end', () => end.call(response, undefined, 'utf8'))
      // Writers wait for the response to drain although their chunks fill the packer, so its drain
      // is passed on.
      packer.on('drain', () => response.emit('drain'))
      response.on('drain', () => packer?.resume())
      // A reader who leaves early would otherwise keep the packer alive.
      response.once('close', () => packer?.destroy())
    }
    return writeHead.call(response, status)
  }) as typeof writeHead

  response.write = ((chunk: Buffer, encoding: BufferEncoding) => {
    // The head has to come first, since only `writeHead` decides whether there is a packer.
    if (!response.headersSent) response.writeHead(response.statusCode)
    return packer ? packer.write(chunk, encoding) : write.call(response, chunk, encoding)
  }) as typeof write

  response.end = ((chunk: Buffer | undefined, encoding: BufferEncoding) => {
    if (!response.headersSent) response.writeHead(response.statusCode)
    if (packer) packer.end(chunk, encoding)
    else end.call(response, chunk, encoding)
    return response
  }) as typeof end
  next()
}
