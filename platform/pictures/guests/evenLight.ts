import type { Photo } from '../../sight/Seen'

/** How light the brightest places of a face are in good light. */
const WELL_LIT = 0.78
const ENOUGH = 0.66
const MOST_LIFT = 0.55

/** Lifts photos that were taken in too little light. Dark skin in good light stays dark. */
export function evenLight({ raster, seen }: Photo): Photo {
  if (!seen.faces.length) return { raster, seen }
  const light = Math.max(...seen.faces.map(face => face.light))
  if (light > ENOUGH) return { raster, seen }
  const gamma = Math.max(MOST_LIFT, Math.log(WELL_LIT) / Math.log(light))
  const tones = Uint8Array.from({ length: 256 }, (_, value) => 255 * (value / 255) ** gamma)
  return { raster: { ...raster, data: raster.data.map(value => tones[value]) }, seen }
}
