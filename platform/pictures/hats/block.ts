import type { Stuff, Surface } from './Surface'

const bend = (value: number, power: number) => Math.sign(value) * Math.abs(value) ** power

/** A cushion: a box with round edges, `round` 0 for sharp ones and 1 for a ball. */
export function block(
  [x, y, z]: [number, number, number],
  [wide, tall, deep]: [number, number, number],
  round: number,
  stuff: Stuff,
): Surface {
  return {
    stuff,
    cuts: [70, 160],
    at: (u, v, spot) => {
      const [up, around] = [(0.5 - u) * Math.PI, (v - 0.5) * Math.PI * 2]
      const flat = bend(Math.cos(up), round)
      spot[0] = x + wide * flat * bend(Math.sin(around), round)
      spot[1] = y + tall * bend(Math.sin(up), round)
      spot[2] = z + deep * flat * bend(Math.cos(around), round)
      spot[3] = spot[1] + spot[2]
      spot[4] = spot[0]
    },
  }
}
