/**
 * Packs what `garments` has photographed: `node pack.mjs FOLDER NAME…` reads FOLDER/NAME.planes and writes
 * NAME.webp beside this folder, seven grey planes one below the other; the same for its other views.
 */
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import sharp from 'sharp'

const WIDTH = 900
const HEIGHT = 1000
const SIZE = WIDTH * HEIGHT
/** How far cloth moves with one step of grey, in metres. */
const MOVE = 0.0005
/** How far from an edge its colours go on, so that it has no halo when it is drawn smaller. */
const REACH = 12

const toGrey = light => (light <= 0.0031308 ? light * 12.92 : 1.055 * light ** (1 / 2.4) - 0.055) * 255

/** Fills what nothing covers with what lies beside it, and the rest with `empty`. */
function spread(plane, cover, empty) {
  const result = Float32Array.from(plane, (value, i) => (cover[i] > 0 ? value : empty))
  const isKnown = Uint8Array.from(cover, share => (share > 0 ? 1 : 0))
  let edge = [...isKnown.keys()].filter(i => isKnown[i])
  for (let step = 0; step < REACH; step++) {
    const next = []
    for (const i of edge) {
      const x = i % WIDTH
      for (const j of [x && i - 1, x < WIDTH - 1 && i + 1, i - WIDTH, i + WIDTH]) {
        if (j === false || j < 0 || j >= SIZE || isKnown[j]) continue
        isKnown[j] = 1
        result[j] = result[i]
        next.push(j)
      }
    }
    edge = next
  }
  return result
}

const VIEWS = ['', '-half', '-side']

const [folder, ...garments] = process.argv.slice(2)
for (const name of garments.flatMap(garment => VIEWS.map(view => garment + view))) {
  const { buffer, byteOffset } = await readFile(join(folder, `${name}.planes`))
  const [light, cover, second, third, skin, across, down] = Array.from(
    { length: 7 },
    (_, plane) => new Float32Array(buffer, byteOffset + plane * SIZE * 4, SIZE),
  )
  const greys = [
    spread(light.map(toGrey), cover, 128),
    cover.map(share => share * 255),
    ...[second, third, skin].map(plane => spread(plane, cover, 0).map(share => share * 255)),
    ...[across, down].map(plane => spread(plane, cover, 0).map(metres => 128 + metres / MOVE)),
  ]
  const data = Buffer.from(Uint8ClampedArray.from(greys.flatMap(plane => [...plane])))
  const { size } = await sharp(data, { raw: { width: WIDTH, height: HEIGHT * greys.length, channels: 1 } })
    .webp({ quality: 84, effort: 6 })
    .toFile(join(import.meta.dirname, '..', `${name}.webp`))
  console.log(`${name}.webp: ${Math.round(size / 1000)} KB`)
}
