/** How far red, green and blue lie from grey. */
export type Tint = [red: number, green: number, blue: number]
export type Shades = [dark: Tint, light: Tint]

export const SKY: Tint = [-0.075, 0.004, 0.06]
export const GREY: Tint = [0, 0, 0]
/** Fur, wood, leather and clay: chestnut in the shade, honey in the light. */
export const WARM: Shades = [
  [0.095, -0.006, -0.085],
  [0.105, 0.01, -0.125],
]

/** Where light, dark and the outline of what a photo is about lie, and two ways to lay colours there. */
export type Canvas = {
  light: Float32Array
  figure: Float32Array
  width: number
  lay: (mask: Float32Array, tint: Tint, strength: number) => void
  shade: (mask: Float32Array, shades: Shades) => void
}
