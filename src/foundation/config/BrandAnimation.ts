/** A drawing whose groups move: `keyframes` holds those of each group by its id. */
export type BrandAnimation = { svg: string; keyframes: Record<string, Keyframe[]> }
