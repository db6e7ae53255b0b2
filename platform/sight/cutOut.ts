/*
 * Finds the outline on the small photo and carries it over to the full-sized one. There the mask
 * is not stretched itself, but computed from the large photo's own colours with stretched factors,
 * so it follows details that the small one lacks.
 */
import sharp from 'sharp'
import { findMain } from './findMain'
import { matteEdges } from './matteEdges'
import { openPhoto } from './openPhoto'
import { splitColours } from './plane/colourPlanes'
import { guidePlane } from './plane/guidePlane'
import { stretchRows } from './plane/resizePlane'
import { rise } from './plane/rise'
import { solidity, spreadColours } from './spreadColours'

const MAX_SIDE = 4096

/** Whoever stands in front, in the photo's own size, with nothing behind; nothing if there is nobody. */
export async function cutOut(file: Uint8Array): Promise<Uint8Array | undefined> {
  const photo = await findMain(await openPhoto(file))
  const { raster, seen } = photo
  if (!seen.figure.some(value => value > 0.5)) return undefined
  const clean = matteEdges(photo)
  // Colours from within the figure, brought to the range of bytes, to replace those at the edge
  // that are mixed with the background.
  const inner = seen.faces.length
    ? splitColours(clean.raster).map(plane => plane.map(value => value * 255))
    : spreadColours(raster, seen.figure)
  const guidance = guidePlane(raster, clean.seen.figure, 2, 1e-4)
  const { data, info } = await sharp(file)
    .rotate()
    .resize({ width: MAX_SIDE, height: MAX_SIDE, fit: 'inside', withoutEnlargement: true })
    .toColourspace('srgb')
    .ensureAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true })
  const { width, height } = info
  const readRow = stretchRows(raster, info)
  const planes = [...guidance, ...inner]
  const rows = planes.map(() => new Float32Array(width))
  // Follows the order of planes: four from the guidance, then three colours.
  const [red, green, blue, rest, ...colours] = rows
  for (let y = 0, at = 0; y < height; y++) {
    for (const [index, plane] of planes.entries()) readRow(plane, y, rows[index])
    for (let x = 0; x < width; x++, at += 4) {
      const mask = (red[x] * data[at] + green[x] * data[at + 1] + blue[x] * data[at + 2]) / 255 + rest[x]
      // Faint remains up to 0.06 vanish, and from 0.94 on the figure is solid.
      const cover = rise(0.06, 0.94, mask)
      const own = solidity(cover)
      for (let channel = 0; channel < 3; channel++)
        data[at + channel] = data[at + channel] * own + colours[channel][x] * (1 - own)
      // Multiplied, not set, so that what was transparent in the file stays so.
      data[at + 3] *= cover
    }
  }
  return sharp(data, { raw: { width, height, channels: 4 } })
    .png({ compressionLevel: 6 })
    .toBuffer()
}
