import type { HomeBlocks } from '#/foundation/api/getVavuzeHome'
import type { VavuzeBlock } from '#/foundation/api/records/apps'

/** Types of blocks. */
export const ROW = '1'
export const BANNERS = '2'

// The numbers may come as text.
const numberOf = (value: unknown) => Number(value) || 0

/** Rows by their weight, the heaviest first; a banner's position is the number of rows before it. */
export function arrangeBlocks({ topicLists, bannerLists }: HomeBlocks): VavuzeBlock[] {
  const blocks = [...topicLists].sort((a, b) => numberOf(b.weight) - numberOf(a.weight))
  const banners = [...bannerLists].sort((a, b) => numberOf(a.position) - numberOf(b.position))
  banners.forEach((banner, earlier) => {
    blocks.splice(numberOf(banner.position) + earlier, 0, banner)
  })
  return blocks
}
