import sharp from 'sharp'
import type { Sketch } from './Sketch'

export type PictureRequest = Omit<Sketch, 'inputs'> & {
  /** The pictures that were given as input, as files. */
  inputs?: Buffer[]
}

const DEFAULT_PALETTE = ['35506b', 'd7a45a', 'f1e6d0', '7c9a72', 'b65a49']

function hash(text: string): number {
  let value = 2166136261
  for (const character of text) value = Math.imul(value ^ (character.codePointAt(0) ?? 0), 16777619)
  return value >>> 0
}

function randomFrom(seed: number): () => number {
  let state = seed >>> 0
  return () => {
    state = (state + 0x6d2b79f5) >>> 0
    let value = Math.imul(state ^ (state >>> 15), 1 | state)
    value = (value + Math.imul(value ^ (value >>> 7), 61 | value)) ^ value
    return ((value ^ (value >>> 14)) >>> 0) / 4294967296
  }
}

function drawHills(width: number, height: number, colours: string[], random: () => number): string {
  return colours
    .map((colour, layer) => {
      const base = height * (0.5 + layer * 0.13)
      const swing = height * (0.05 + random() * 0.06)
      const shift = random() * 6
      const points = Array.from({ length: 25 }, (_, step) => {
        const x = (step / 24) * width
        const y = base + Math.sin(step * (0.3 + layer * 0.1) + shift) * swing
        return `${x.toFixed(0)} ${y.toFixed(0)}`
      })
      return `<path d="M0 ${height}L${points.join('L')}L${width} ${height}Z" fill="#${colour}"/>`
    })
    .join('')
}

/** Draws a JPEG of the asked size. The seed, the words and the style decide all of it. */
export async function drawPicture(request: PictureRequest): Promise<Buffer> {
  const { seed, prompt, width, height, faces = [], inputs = [] } = request
  const random = randomFrom(seed ^ hash(prompt))
  const palette = request.palette?.length ? request.palette : DEFAULT_PALETTE
  const turn = Math.floor(random() * palette.length)
  const [sky, ...land] = [...palette.slice(turn), ...palette.slice(0, turn)]
  const sun = Math.min(width, height) * (0.1 + random() * 0.08)
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">
    <defs><linearGradient id="sky" x2="0" y2="1"><stop stop-color="#${sky}"/><stop offset="1" stop-color="#${land[0]}"/></linearGradient></defs>
    <rect width="100%" height="100%" fill="url(#sky)"/>
    <circle cx="${width * (0.25 + random() * 0.5)}" cy="${height * 0.3}" r="${sun}" fill="#fff" opacity=".75"/>
    ${drawHills(width, height, land.slice(0, 4), random)}
    ${faces.map(([x, y, w, h]) => `<ellipse cx="${x + w / 2}" cy="${y + h / 2}" rx="${w / 2}" ry="${h / 2}" fill="#e0ac85"/>`).join('')}
  </svg>`
  const picture = sharp(Buffer.from(svg))
  if (!inputs[0]) return picture.jpeg({ quality: 88 }).toBuffer()
  const side = Math.round(Math.min(width, height) * 0.62)
  const photo = await sharp(inputs[0]).resize(side, side, { fit: 'cover' }).toBuffer()
  return picture
    .composite([{ input: photo }])
    .jpeg({ quality: 88 })
    .toBuffer()
}
