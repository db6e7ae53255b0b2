import type { Raster } from '../pictures/kit/Raster'
import { TURN } from './motion'

/** How it goes on across and away, how steep it is, and how often it passes while a film lasts. */
type Wave = { x: number; z: number; high: number; speed: number; phase: number }

export type Surface = {
  /** Where it meets what it mirrors, in parts of the height. */
  horizon: number
  /** Its own colour, where one looks down into it. */
  colour: readonly [number, number, number]
  /** How much of what is above it mirrors where one looks down, 0 to 1. */
  shine: number
  waves: Wave[]
}

/** Waves of many lengths that come from one side; all return to where they were when a film is over. */
export function raiseWaves(count: number, longest: number, high: number, speed: number): Wave[] {
  return Array.from({ length: count }, (_, index) => {
    const length = longest * 0.68 ** index
    const angle = Math.sin(index * 2.4 + 1) * 0.9
    return {
      x: (Math.sin(angle) * TURN) / length,
      z: (Math.cos(angle) * TURN) / length,
      high: high * 0.86 ** index,
      speed: Math.round(speed / Math.sqrt(length / longest)),
      phase: index * 1.7,
    }
  })
}

/**
 * Fills a picture below its horizon with what water mirrors of the part above; or a floor between houses with what is
 * `below` it, drawn upside down.
 */
export function mirror(
  picture: Raster,
  { horizon, colour, shine, waves }: Surface,
  time: number,
  floor?: { below: Raster; isWet: (x: number, y: number) => boolean },
) {
  const { data, width, height } = picture
  const edge = Math.round(horizon * height)
  for (let y = edge; y < height; y++) {
    const down = (y + 0.5 - edge) / height
    const away = 0.12 / down
    // Far away a pixel is larger than the waves in it.
    const blur = (away * away) / 0.12 / height
    const seen = waves.map(({ z, high }) => high / (1 + (Math.abs(z) * blur) ** 2))
    const turns = waves.map(({ z, speed, phase }) => z * away + TURN * speed * time + phase)
    for (let x = 0; x < width; x++) {
      if (floor && !floor.isWet(x, y)) continue
      const aside = ((x - width / 2) / height) * (away / 0.12) * 0.12
      let [steep, tilt] = [0, 0]
      for (let wave = 0; wave < waves.length; wave++) {
        const slope = seen[wave] * Math.cos(waves[wave].x * aside + turns[wave])
        steep += slope
        tilt += slope * Math.sign(waves[wave].x) * 0.4
      }
      const up = Math.abs(down * 0.94 + steep)
      const row = floor
        ? Math.min(height - 1, Math.max(edge, Math.round(y + steep * height)))
        : Math.max(0, edge - 1 - Math.round(up * height))
      const column = Math.min(width - 1, Math.max(0, Math.round(x + tilt * height * 0.5)))
      const share = shine + (1 - shine) * Math.max(0, 1 - up * 2.2) ** 3
      const [from, to] = [(row * width + column) * 3, (y * width + x) * 3]
      const source = floor?.below.data ?? data
      for (let channel = 0; channel < 3; channel++)
        data[to + channel] = colour[channel] + (source[from + channel] - colour[channel]) * share
    }
  }
}
