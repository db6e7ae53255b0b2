/** How far red, green and blue lie from grey. */
export type Tint = [red: number, green: number, blue: number]
export type Shades = [dark: Tint, light: Tint]

export const SKY: Tint = [-0.1, 0, 0.1]
export const GREY: Tint = [0, 0, 0]
