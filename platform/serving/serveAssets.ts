import { basename, dirname, join } from 'node:path'
import express, { type Express } from 'express'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import type { Files } from '../keeping/Files'
import { inTurn } from '../util/inTurn'

const BRAND_FOLDER = join(import.meta.dirname, '../../web_offline/brand')
const FONTS_FOLDER = join(import.meta.dirname, '../../node_modules/@fontsource/poppins/files')
const MAX_AGE_MS = 60 * 60 * 1000

/** The static network. What it does not hold is left to the page package behind it. */
export function serveAssets(app: Express, files: Files) {
  // It is written in English only.
  app.get('/:language/faq', (_request, response) => response.redirect('/faq'))
  // The page package holds these under names of its own, which articles and other pages outside of it don't know.
  app.use('/assets/brand', express.static(BRAND_FOLDER))
  app.use('/assets/fonts', express.static(FONTS_FOLDER))
  app.get('/assets/*path', async (request, response, next) => {
    // Some stored folders begin with "/": doubled slashes mean the same file.
    const path = decodeAddress(request.path)
      .replace(/\/{2,}/g, '/')
      .replace(/^\//, '')
    const query = decodeAddress(request.originalUrl.split('?')[1] ?? '')
    const isWanted = () => !request.socket.destroyed
    const open = () => files.open(path, query)
    // Films take long, and pictures don't wait for them.
    const file = await (isVideoFileName(path) ? open() : inTurn(isWanted, open))
    if (!isWanted()) return
    if (!file) return next()
    // Pictures are drawn on canvases, which asks for anonymous reading from other origins.
    response.set({ 'Access-Control-Allow-Origin': '*', 'X-Content-Type-Options': 'nosniff' })
    response.type(file.type)
    const maxAge = file.isMakeshift ? 0 : MAX_AGE_MS
    response.sendFile(basename(file.path), { root: dirname(file.path), maxAge }, error => {
      // Who scrolls on no longer waits for the picture: that is no failure.
      if (error && (error as NodeJS.ErrnoException).code !== 'ECONNABORTED') next(error)
    })
  })
}

function decodeAddress(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}
