/*
 * Reduces the attributes of a node to a fixed list of names, each with the type its value must
 * have. Whatever is unlisted or of another type is dropped without an error, so a reader falls
 * back to its own default.
 */
import type { CanvasNode } from '#/foundation/api/records/workflows'

const NUMBERS =
  'x y width height scaleX scaleY rotation skewX skewY opacity strokeWidth cornerRadius fontSize lineHeight letterSpacing count ratio start sweep'
const WORDS =
  'id name fill stroke lineJoin lineCap text fontStyle fontFamily align verticalAlign textDecoration'
const KINDS = new Map([
  ...NUMBERS.split(' ').map(name => [name, 'number'] as const),
  ...WORDS.split(' ').map(name => [name, 'string'] as const),
  ...['visible', 'strokeEnabled'].map(name => [name, 'boolean'] as const),
])

export interface Look {
  x?: number
  y?: number
  width?: number
  height?: number
  cornerRadius?: number
  letterSpacing?: number
  text?: string
  fontStyle?: string
  fontFamily?: string
  dash?: number[]
}

/** Anybody can publish a canvas: nothing but how things look is taken from it. */
export function readLook(attrs: CanvasNode['attrs']): Look {
  // An x of "5" is dropped, and so is an unknown name: its kind is undefined, which no typeof
  // result equals.
  const look = Object.entries(attrs).filter(([name, value]) => KINDS.get(name) === typeof value)
  // A list has no simple type to compare, so dash is checked by itself. An empty one passes.
  const { dash } = attrs
  const isDash = Array.isArray(dash) && dash.every(length => typeof length === 'number')
  return { ...Object.fromEntries(look), ...(isDash && { dash }) }
}
