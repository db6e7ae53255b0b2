import type { Point } from '../../sight/Seen'

/** How far what one sees at a place has come there. */
export type Move = (x: number, y: number) => Point

export const STILL: Point = [0, 0]

/** 1 in the middle of what moves, 0 from its end on, which is 1 away. */
export function fade(across: number, down = 0): number {
  const far = across * across + down * down
  return far < 1 ? (1 - far) ** 2 : 0
}
