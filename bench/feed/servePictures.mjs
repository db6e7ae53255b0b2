/*
 * Serves generated WebP pictures from Vite's preview server, drawn from the seed and size in their
 * address.
 */
import sharp from 'sharp'

/**
 * Open at the end, so `address` leaves out the query: cards that differ only in `?card=` share one
 * drawing.
 */
const ADDRESS = /^\/pictures\/(\d+)-(\d+)x(\d+)\.webp/
const CIRCLES = Array.from({ length: 60 }, (_, index) => index)

function draw(hue, width, height) {
  const circles = CIRCLES.map(
    at =>
      `<circle cx="${(at * 83) % width}" cy="${(at * 131) % height}" r="${8 + ((at * 7) % 40)}" fill="hsl(${(hue + at * 9) % 360},60%,60%)" fill-opacity="0.4"/>`,
  )
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><rect width="100%" height="100%" fill="hsl(${hue},65%,62%)"/>${circles.join('')}</svg>`
  return sharp(Buffer.from(svg)).webp().toBuffer()
}

/** Draws the picture that an address names: cards get theirs from a server, as in the real feed. */
export function servePictures() {
  const drawn = new Map()
  return {
    name: 'pictures',
    configurePreviewServer({ middlewares }) {
      middlewares.use(async (request, response, next) => {
        const [address, seed, width, height] = ADDRESS.exec(request.url) ?? []
        if (!address) return next()
        // The promise is stored, not the finished picture, so requests that come while it is being
        // drawn wait for the same one. Seed 39 gives 1833 % 360, a hue of 33.
        if (!drawn.has(address)) drawn.set(address, draw((seed * 47) % 360, Number(width), Number(height)))
        response.setHeader('Content-Type', 'image/webp')
        response.end(await drawn.get(address))
      })
    },
  }
}
