/** The value, or the bound that it passes. Where both can't be kept, `most` is. */
export const clamp = (value: number, least: number, most: number): number =>
  Math.min(Math.max(value, least), most)
