import type { Photo } from '../../sight/Seen'

/** How light eyes, teeth and shine are in a face that is well lit, 0 to 1. */
const WELL_LIT = 0.78
const MOST_LIFT = 0.55

/**
 * Lifts photos that were taken in too little light. Skin says nothing about the light: what is brightest in a face
 * does, whoever it belongs to. Dark skin stays dark.
 */
export function evenLight({ raster, seen }: Photo): Photo {
  const { data, width, height } = raster
  const lights: number[] = []
  for (const { box } of seen.faces) {
    for (let y = Math.max(0, Math.round(box.y)); y < Math.min(height, box.y + box.height); y += 2)
      for (let x = Math.max(0, Math.round(box.x)); x < Math.min(width, box.x + box.width); x += 2) {
        const at = (y * width + x) * 3
        lights.push((data[at] * 0.3 + data[at + 1] * 0.59 + data[at + 2] * 0.11) / 255)
      }
  }
  if (!lights.length) return { raster, seen }
  lights.sort((a, b) => a - b)
  const brightest = Math.min(0.99, Math.max(0.05, lights[Math.floor(lights.length * 0.97)]))
  if (brightest > 0.66) return { raster, seen }
  const gamma = Math.max(MOST_LIFT, Math.log(WELL_LIT) / Math.log(brightest))
  const tones = Uint8Array.from({ length: 256 }, (_, value) => 255 * (value / 255) ** gamma)
  return { raster: { ...raster, data: data.map(value => tones[value]) }, seen }
}
