export interface SampleApp {
  id: string
  name: string
  author: string
  runs: number
  likes: number
  isLiked: boolean
  picture: string
  /** Height of the picture by its width. */
  ratio: number
}

const PICTURE_COUNT = 40
const PICTURE_WIDTH = 360
const RATIOS = [3 / 4, 1, 5 / 4, 4 / 3, 3 / 2, 16 / 9]
const NAMES = [
  'Paper boats',
  'Portrait in oil',
  'A city made of moss',
  'My cat as a captain on a long voyage',
  'Toys',
]
const AUTHORS = ['Mira', 'Tomás Herrera', 'Yuki', 'Ada', 'Nour']

/** Cards of mixed sizes, the same at every start. Each has an address of its own for its picture. */
export function makeApps(count: number): SampleApp[] {
  return Array.from({ length: count }, (_, index) => {
    const picture = (index * 17) % PICTURE_COUNT
    const ratio = RATIOS[picture % RATIOS.length]
    return {
      id: String(index),
      name: NAMES[index % NAMES.length],
      author: AUTHORS[(index * 3) % AUTHORS.length],
      runs: (index * 7919) % 90_000,
      likes: (index * 104_729) % 4000,
      isLiked: index % 9 === 0,
      picture: `/pictures/${picture}-${PICTURE_WIDTH}x${Math.round(PICTURE_WIDTH * ratio)}.webp?card=${index}`,
      ratio,
    }
  })
}
