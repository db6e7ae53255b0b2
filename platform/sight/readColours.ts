/*
 * Takes samples from areas placed around one face and boils each set down to one colour. Samples
 * come sorted from dark to light, and the means rely on that order to pick a range of tones. Skin
 * has to be found first, as samples like it are left out for hair and clothes. Where nothing is
 * found, fixed colours or a darker skin step in.
 */
import type { Raster } from '../pictures/kit/Raster'
import { measureSpot } from './judgeFineness'
import type { Face, Point } from './Seen'

type Area = { left: number; right: number; top: number; bottom: number }
type Colour = [red: number, green: number, blue: number]

/** Skin, hair and clothes of somebody as the photo shows them, and the light that falls on the face. */
export function readColours(
  { data, width, height }: Raster,
  figure: Float32Array,
  points: Point[],
): Pick<Face, 'skin' | 'hair' | 'clothes' | 'light'> {
  // Of the 68 points, 0 to 16 follow the jaw with the chin at 8, and 17 to 26 are the brows.
  const { x, across } = measureSpot(points.slice(0, 17))
  const chin = points[8][1]
  const brow = Math.min(...points.slice(17, 27).map(([, y]) => y))
  const tall = Math.max(4, chin - brow)
  const read = (area: Area) => {
    const found: Colour[] = []
    // About 60 rows are read between brow and chin however large the face is: with 180 pixels each
    // third one counts.
    const step = Math.max(1, Math.round(tall / 60))
    for (let row = Math.max(0, Math.round(area.top)); row < Math.min(height, area.bottom); row += step) {
      for (
        let column = Math.max(0, Math.round(area.left));
        column < Math.min(width, area.right);
        column += step
      ) {
        const pixel = row * width + column
        // Places that belong to somebody only by half would mix in the background.
        if (figure[pixel] > 0.8) found.push([data[pixel * 3], data[pixel * 3 + 1], data[pixel * 3 + 2]])
      }
    }
    return found.sort((a, b) => lightOf(a) - lightOf(b))
  }
  const face = read({ left: x - across * 0.7, right: x + across * 0.7, top: brow, bottom: chin })
  // The middle tones leave out brows and beard at the dark end and shine at the light end.
  const skin = meanOf(face, 0.45, 0.7) ?? [168, 127, 102]
  const crown = findCrown(figure, width, { x, y: brow })
  // A little below the crown, away from the blurred border. If the hairline is so low that top
  // passes bottom, this area gives no samples.
  const top = crown + (brow - crown) * 0.12
  const hair = [
    read({ left: x - across * 0.6, right: x + across * 0.6, top, bottom: brow - tall * 0.45 }),
    read({
      left: x - across * 1.35,
      right: x - across * 1.05,
      top: brow - tall * 0.2,
      bottom: brow + tall * 0.5,
    }),
    read({
      left: x + across * 1.05,
      right: x + across * 1.35,
      top: brow - tall * 0.2,
      bottom: brow + tall * 0.5,
    }),
  ]
    .flat()
    .filter(colour => !isLike(colour, skin))
    .sort((a, b) => lightOf(a) - lightOf(b))
  // A collar tells little: the chest comes first, if the photo shows it.
  const [chest, collar] = [1.2, 0.3].map(from => {
    // For a face 100 pixels tall the chest is read from 120 to 240 below the chin, the collar from
    // 30 to 150.
    const area = { top: chin + tall * from, bottom: chin + tall * (from + 1.2) }
    return read({ left: x - across * 1.7, right: x + across * 1.7, ...area })
  })
  const below = chest.length > collar.length / 3 ? chest : collar
  const cloth = below.filter(colour => !isLike(colour, skin))
  // If nearly everything looks like skin, the cloth itself may have that colour, so all samples
  // count again.
  const clothes = findMain(cloth.length > below.length * 0.15 ? cloth : below) ?? [120, 130, 145]
  // Whites of the eyes, teeth and shine are light in every face.
  const light = Math.max(0.15, lightOf(face[Math.floor(face.length * 0.985)] ?? [200, 200, 200]) / 255)
  return {
    skin: toHex(skin),
    hair: toHex(meanOf(hair, 0.25, 0.55) ?? skin.map(value => value * 0.75)),
    clothes: toHex(clothes),
    light,
  }
}

/** The upper end of a head, straight above the face. */
function findCrown(figure: Float32Array, width: number, { x, y }: { x: number; y: number }): number {
  // A face can reach beyond the photo, and its middle must still name a column in it.
  const column = Math.min(width - 1, Math.max(0, Math.round(x)))
  let row = Math.max(0, Math.round(y))
  while (row > 0 && figure[row * width + column] > 0.5) row--
  return row
}

const lightOf = ([red, green, blue]: Colour) => red * 0.3 + green * 0.59 + blue * 0.11

/** The same hue and about as light, in the sun or in the shade. */
function isLike(colour: Colour, other: number[]): boolean {
  // Both are brought to the same light before their channels are compared. Against skin of light
  // 140, a colour of light 100 is scaled by 1.4, and its differences may then add up to less than
  // 28.
  const scale = lightOf(other as Colour) / Math.max(1, lightOf(colour))
  const difference = colour.reduce((sum, value, channel) => sum + Math.abs(value * scale - other[channel]), 0)
  return scale > 0.6 && scale < 2 && difference < 0.2 * lightOf(other as Colour)
}

function meanOf(sorted: Colour[], from: number, to: number): number[] | undefined {
  // Rounding outwards keeps at least one colour of a list that isn't empty.
  const part = sorted.slice(Math.floor(sorted.length * from), Math.ceil(sorted.length * to))
  if (!part.length) return undefined
  return [0, 1, 2].map(channel => part.reduce((sum, colour) => sum + colour[channel], 0) / part.length)
}

/** The colour that covers most. */
function findMain(colours: Colour[]): number[] | undefined {
  const groups = new Map<string, Colour[]>()
  for (const colour of colours) {
    // Two bits are left of each channel, so 200, 90, 30 falls into the group 3,1,0.
    const key = colour.map(value => value >> 6).join()
    const group = groups.get(key) ?? []
    group.push(colour)
    groups.set(key, group)
  }
  const [main] = [...groups.values()].sort((a, b) => b.length - a.length)
  return main && meanOf(main, 0, 1)
}

function toHex(channels: number[]): string {
  // Without padding, channels below 16 would give one digit and too short a colour.
  return `#${channels.map(value => Math.round(value).toString(16).padStart(2, '0')).join('')}`
}
