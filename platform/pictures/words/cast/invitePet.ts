import { toColour, toHex } from '../../../sight/colourGroups'
import type { Box, Photo } from '../../../sight/Seen'
import type { Guest } from '../../guests/Guest'
import type { Pen } from '../../kit/Pen'
import { findPetHead } from '../../pets/findPetHead'
import type { Noun } from '../reading/readPrompt'
import type { Actor } from './Actor'
import { invite } from './invite'
import { dressAnimal } from './invitePerson'

const HEIGHT = 208
/** Where heads of animals lie in the space of a portrait. */
const [MIDDLE, CHIN, ACROSS, DOWN] = [150, 262, 200, 206]

/** The animal of a photo as it stands there, or with its own head on a drawn body if the photo cuts it off. */
export function invitePet(guest: Guest, noun: Noun): Actor | undefined {
  const { figure, photo } = guest
  const head = findPetHead(guest)
  if (!head || !figure) return undefined
  const { sheet, box, ends } = figure
  const lay = (pen: Pen, scale: number, x: number, y: number) =>
    pen.picture(sheet, {
      x: x + box.x * scale,
      y: y + box.y * scale,
      width: box.width * scale,
      height: box.height * scale,
    })
  const size = Math.min(ACROSS / head.width, DOWN / head.height)
  const [wide, tall] = [(head.width * size) / 2, head.height * size]
  const clip = `M${MIDDLE - wide - 9} ${CHIN - tall - 9}V${CHIN - tall * 0.36}C${MIDDLE - wide} ${CHIN + 4} ${MIDDLE + wide} ${CHIN + 4} ${MIDDLE + wide + 9} ${CHIN - tall * 0.36}V${CHIN - tall - 9}Z`
  const drawHead = (pen: Pen) =>
    pen.place({ clip }, () =>
      lay(pen, size, MIDDLE - (head.x + head.width / 2) * size, CHIN - (head.y + head.height) * size),
    )
  // The fur of the neck.
  const { data, width } = photo.raster
  const [x, y] = [Math.round(head.x + head.width / 2), Math.round(head.y + head.height * 0.94)]
  const upright = { coat: toHex(toColour(data, (y * width + x) * 3)), drawHead }
  const isClear = measureCover(photo, head) > LEAST_COVER
  if (isClear && (ends.bottom || ends.left || ends.right))
    return { ...dressAnimal(noun, upright), kind: 'animal', look: undefined, upright }
  const scale = HEIGHT / box.height
  const middle = box.x + box.width / 2
  return {
    noun,
    kind: 'animal',
    width: box.width * scale,
    height: HEIGHT,
    size: 0.75,
    home: 'land',
    seat: [0, -HEIGHT * 0.6],
    head: [(head.top - middle) * scale, -HEIGHT + 8, head.width * scale * 0.6],
    draw: pen => lay(pen, scale, -middle * scale, -(box.y + box.height) * scale),
    isSitting: true,
    ...(isClear ? { upright } : {}),
  }
}

/** Where a bird spreads its wings, no head is found. */
const LEAST_COVER = 0.42

function measureCover({ seen: { figure, width } }: Photo, head: Box): number {
  let [sum, count] = [0, 0]
  for (let y = Math.round(head.y); y < head.y + head.height; y += 3)
    for (let x = Math.round(head.x); x < head.x + head.width; x += 3, count++)
      sum += figure[y * width + x] ?? 0
  return sum / count
}

const WORN = /hat$|crown|cap$|helmet|glasses|goggles|headphone|coat|dress|necktie|shirt|scarf/
const RIDDEN = /cycle|scooter|skateboard|broom|sled|horse|dragon/

/** Which of the nouns the animal of a photo is: the first animal, or one that the words leave out. */
export function namePet(nouns: Noun[]): [Noun[], Noun] {
  const [first, ...others] = nouns
  if (first && !first.link && invite(first)?.kind === 'animal') return [nouns, first]
  const pet: Noun = { kind: 'thing', name: 'dog', word: 'pet' }
  if (!first) return [[pet], pet]
  const { name, kind } = first
  if (first.link) return [[pet, ...nouns], pet]
  const link = kind === 'person' ? 'as' : WORN.test(name) ? 'wearing' : RIDDEN.test(name) ? 'riding' : 'in'
  const isSmall = kind === 'thing' && link === 'in' && (invite(first)?.size ?? 1) < 0.6
  return [[pet, { ...first, link: isSmall ? 'holding' : link }, ...others], pet]
}
