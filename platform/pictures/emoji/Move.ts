import type { Point } from '../../sight/Seen'

/** How far what one sees at a place has come there. */
export type Move = (x: number, y: number) => Point

/** 1 in the middle of what moves, 0 from its end on. */
export const fade = (far: number) => (far * far < 1 ? (1 - far * far) ** 2 : 0)
