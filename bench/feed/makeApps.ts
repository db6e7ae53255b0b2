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

async function drawPicture(index: number): Promise<string> {
  const height = Math.round(PICTURE_WIDTH * RATIOS[index % RATIOS.length])
  const canvas = new OffscreenCanvas(PICTURE_WIDTH, height)
  const context = canvas.getContext('2d')
  if (!context) throw new Error('This browser cannot draw')
  const sky = context.createLinearGradient(0, 0, PICTURE_WIDTH, height)
  sky.addColorStop(0, `hsl(${index * 47} 70% 78%)`)
  sky.addColorStop(1, `hsl(${index * 47 + 60} 60% 45%)`)
  context.fillStyle = sky
  context.fillRect(0, 0, PICTURE_WIDTH, height)
  for (let at = 0; at < 60; at++) {
    context.fillStyle = `hsl(${index * 47 + at * 9} 60% 60% / 0.4)`
    context.beginPath()
    context.arc((at * 83) % PICTURE_WIDTH, (at * 131) % height, 8 + ((at * 7) % 40), 0, 7)
    context.fill()
  }
  return URL.createObjectURL(await canvas.convertToBlob({ type: 'image/webp' }))
}

/** Cards of mixed sizes, the same at every start. */
export async function makeApps(count: number): Promise<SampleApp[]> {
  const pictures = await Promise.all(Array.from({ length: PICTURE_COUNT }, (_, index) => drawPicture(index)))
  return Array.from({ length: count }, (_, index) => {
    const picture = (index * 17) % PICTURE_COUNT
    return {
      id: String(index),
      name: NAMES[index % NAMES.length],
      author: AUTHORS[(index * 3) % AUTHORS.length],
      runs: (index * 7919) % 90_000,
      likes: (index * 104_729) % 4000,
      isLiked: index % 9 === 0,
      picture: pictures[picture],
      ratio: RATIOS[picture % RATIOS.length],
    }
  })
}
