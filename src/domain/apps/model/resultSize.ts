const UNKNOWN_SIDE = 375

/** Also the class names of a preview's shape. */
const SIZE_KEY_RATIOS = {
  size_1_1: 1,
  size_1_2: 1 / 2,
  size_2_1: 2,
  size_3_4: 3 / 4,
  size_4_3: 4 / 3,
  size_9_16: 9 / 16,
  size_16_9: 16 / 9,
}

/** Layouts of the share poster. */
export enum PosterScale {
  Scale1_1 = '1_1',
  Scale2_1 = '2_1',
  Scale4_3 = '4_3',
  Scale1_2 = '1_2',
  Scale3_4 = '3_4',
}

const POSTER_RATIOS: Record<PosterScale, number> = {
  [PosterScale.Scale1_1]: 1,
  [PosterScale.Scale2_1]: 2,
  [PosterScale.Scale4_3]: 4 / 3,
  [PosterScale.Scale1_2]: 1 / 2,
  [PosterScale.Scale3_4]: 3 / 4,
}

/** The size that a result or sample carries, "size:704*1024"; a square when it has none. */
export function parseSizeTag(creationInfo?: string) {
  const [, width, height] = /size:(\d+)\*(\d+)/.exec(creationInfo ?? '') ?? []
  return { width: Number(width ?? UNKNOWN_SIDE), height: Number(height ?? UNKNOWN_SIDE) }
}

export const nearestSizeKey = (width: number, height: number) => nearest(SIZE_KEY_RATIOS, width / height)

export const getPosterScale = ({ width, height }: { width: number; height: number }) =>
  nearest(POSTER_RATIOS, width / height)

/** The key of the nearest ratio; the earlier one on a tie. */
function nearest<K extends string>(ratios: Record<K, number>, ratio: number) {
  const keys = Object.keys(ratios) as K[]
  const distance = (key: K) => Math.abs(ratios[key] - ratio)
  return keys.reduce((best, key) => (distance(key) < distance(best) ? key : best))
}
