import { clamp } from '#/foundation/util/clamp'
export interface ClipRange {
  /** In seconds. */
  start: number
  end: number
}

/** A shorter motion can't be copied. */
const SHORTEST_CLIP = 5

/** A clip after one of its ends, or all of it, was moved by some seconds. */
export function moveClip(
  { start, end }: ClipRange,
  part: 'start' | 'end' | 'all',
  by: number,
  duration: number,
): ClipRange {
  const shortest = Math.min(SHORTEST_CLIP, duration)
  if (part === 'start') return { start: clamp(start + by, 0, end - shortest), end }
  if (part === 'end') return { start, end: clamp(end + by, start + shortest, duration) }
  const length = end - start
  const moved = clamp(start + by, 0, duration - length)
  return { start: moved, end: moved + length }
}

/** A clip of another length, from where it starts if there is room. */
export function resizeClip({ start }: ClipRange, length: number, duration: number): ClipRange {
  if (length >= duration) return { start: 0, end: duration }
  const first = Math.min(start, duration - length)
  return { start: first, end: first + length }
}
