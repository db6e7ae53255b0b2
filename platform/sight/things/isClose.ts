import type { Seen } from '../Seen'

/** Outlines end a little above the edge. */
const LOW = 0.96

/** A photo that cuts the animal off along its lower edge shows mostly the head. */
export function isClose({ width, figure }: Pick<Seen, 'width' | 'figure'>): boolean {
  const height = figure.length / width
  const last = figure.subarray(Math.floor(height * LOW) * width, (Math.floor(height * LOW) + 1) * width)
  return last.filter(value => value > 0.5).length > width * 0.45
}

/** Who is cut off by the lower edge reaches down to it. */
export function reachEdge(figure: Float32Array, width: number): Float32Array {
  const low = Math.floor((figure.length / width) * LOW) * width
  return figure.map((value, pixel) => (pixel < low ? value : Math.max(value, figure[low + (pixel % width)])))
}
