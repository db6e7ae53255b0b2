import type { Size } from '../../sight/plane/resizePlane'
import type { Photo } from '../../sight/Seen'
import { designHouse } from '../corner/designHouse'
import { furnishCorner } from '../corner/furnishCorner'
import { cutCleanly } from '../guests/cutCleanly'
import { dropStrangers } from '../guests/dropStrangers'
import { dyeCoat } from '../guests/dyeCoat'
import type { Eyes } from '../guests/Eyes'
import { extendPhoto } from '../guests/extendPhoto'
import { sitInHats } from '../hats/wearHats'
import { colourIn, darken } from '../kit/colours'
import { noteHead } from '../pets/keepHead'
import { hasPlace } from '../places/drawPlace'
import { isBand, printBand } from '../prints/printBand'
import { printPostcard } from '../prints/printPostcard'
import { freshenColours } from '../repair/freshenColours'
import { repairPhoto } from '../repair/repairPhoto'
import { restorePhoto } from '../repair/restorePhoto'
import { changeSeason } from '../seasons/changeSeason'
import { dressForState, sitForState, tryOnSuit, visitTailor } from './costumes'
import { dressForYearbook } from './dressForYearbook'
import { makeEmoji, readyForEmoji } from './emoji'
import { hangFlags, keepTable } from './hangFlags'
import { sitForCharcoal, wrapUp } from './lifeClass'
import { mountPhoto } from './mountPhoto'
import { paintInInk } from './paintInInk'
import { prepareForPassport, sitForPassport } from './passports'
import { keepPhoto, keepPlace } from './places'
import { enjoyGoldenHour, poseInBatik, sitForOil, tryOn, wearHat } from './portraits'
import { printHouseBook } from './printHouseBook'
import { drawComicPanel, printAlbum, printBingoCard, printMatchPoster } from './prints'
import type { GuestScene } from './showGuest'
import { comeToTavern, sitInTavern } from './sitInTavern'
import { printStickers, readyForStickers } from './stickers'
import { makeToy, readyForShelf, readyForSofa, shareSofa } from './toys'
import { comeToPlace, travel } from './travel'
import { walkAtDusk, walkWithSpirit } from './walkWithSpirit'
import { dressForSun, dressUp, tryClothes, tryGarment, wearBatik } from './wardrobe'
import { joinYearbook } from './yearbook'

/** How large the picture becomes, and what is known of each photo without a look at it. */
type Shown = Size & { known?: (string | undefined)[]; medium?: string }

type Company = Pick<Photo['seen'], 'faces' | 'figure'>

type Setting = {
  /** What a prompt says that asks for it. */
  words: Pick<RegExp, 'test'>
  draw: (scene: GuestScene) => void
  /** Only photos without colours ask for it. */
  isForGrey?: boolean
  /** A photo without colours gets some first. */
  isColourful?: boolean
  /** People stay where their photo shows them, and in its light. */
  staysThere?: boolean
  /** Photos stay as dark as they are. */
  keepsLight?: boolean
  /** What is done to the photos before they come into the picture. */
  rework?: (photos: Photo[], wish: string, eyes: Eyes, shown: Shown) => Photo[] | Promise<Photo[]>
  /** The medium for it where the style leaves the choice, or gets it wrong, also by who is in the first photo. */
  medium?: (wish: string, style?: string, seen?: Company) => string | undefined
}

const whereOpen = (medium: string) => (_wish: string, style?: string) =>
  !style || style === 'paint' ? medium : undefined

/** Until the fifties most photographs were black and white. */
const ofItsTime = (wish: string) => (/19[2-5]0s/.test(wish) ? 'restored' : undefined)

/** Photos keep their colours, unless a style paints. */
export const asTaken = (_wish: string, style?: string) =>
  !style || ['paint', 'photo', 'poster', 'render'].includes(style) ? 'asTaken' : undefined

/** People and the street are of one kind: all of it is painted, or seen through one lens. */
const atDusk = (_wish: string, style?: string, seen?: Company) => {
  if (!style || style === 'paint' || style === 'gouache') return 'fineOil'
  // Coloured lamps would be all that is left of a face, and of the lanterns.
  if (style !== 'neon') return undefined
  return seen?.figure.some(Boolean) ? 'duskPhoto' : 'asTaken'
}

/** Nobody floats beside them, and shoulders that the photo cut off go on. */
const comeWhole = (photo: Photo) => extendPhoto(dropStrangers(photo))
/** Light around an outline shows whatever is left there of the photo. */
const standOnSleeve = (photo: Photo) => (photo.seen.faces.length ? cutCleanly(photo) : comeWhole(photo))

const first = (
  change: (photo: Photo, wish: string, eyes: Eyes, shown: Shown) => Photo | Promise<Photo>,
): Setting['rework'] => {
  return async ([photo, ...others], wish, eyes, shown) => [await change(photo, wish, eyes, shown), ...others]
}

const DYED = /(?:coat|jumper|dress|shirt|suit|jacket|sweater) (?:is|was|are|were) ([^,.]+)/

/** Somebody remembers what colour a coat had. */
function dyeNamed(photo: Photo, wish: string): Photo {
  const [, colour = ''] = DYED.exec(wish) ?? []
  const dye = colourIn(colour.replace('dark ', ''))
  return dye ? dyeCoat(photo, /dark/.test(colour) ? darken(dye, 0.3) : dye) : photo
}

/** What photos become, by what is asked for. The first line whose words fit decides. */
const SETTINGS: Setting[] = [
  {
    words: /needle-felted|felt toy|vinyl figure/,
    draw: makeToy,
    rework: first(readyForShelf),
    // Vinyl is smooth, and stands in the light of a shop.
    medium: wish => (/vinyl/.test(wish) ? 'photo' : undefined),
    isColourful: true,
  },
  {
    words: /sticker/,
    draw: printStickers,
    rework: first((photo, wish, _eyes, shown) => readyForStickers(photo, wish, shown)),
    isColourful: true,
    medium: () => 'asTaken',
  },
  {
    words: /\bemoji\b/,
    draw: makeEmoji,
    rework: first((photo, wish, _eyes, shown) => readyForEmoji(photo, wish, shown)),
    isColourful: true,
    medium: () => 'asTaken',
  },
  {
    words: /bingo card/,
    draw: printBingoCard,
    rework: first(comeWhole),
    isColourful: true,
    medium: whereOpen('litho'),
  },
  { words: /comic panel/, draw: drawComicPanel, rework: first(comeWhole), isColourful: true },
  {
    words: /charcoal/,
    draw: sitForCharcoal,
    rework: first(wrapUp),
    medium: () => 'charcoal',
  },
  {
    words: /yearbook/,
    draw: joinYearbook,
    isColourful: true,
    rework: first(dressForYearbook),
    medium: ofItsTime,
  },
  {
    words: /album cover/,
    draw: printAlbum,
    rework: first((photo, wish) => (isBand(photo.seen) ? printBand(photo, wish) : standOnSleeve(photo))),
    medium: (_wish, _style, seen) => (seen && isBand(seen) ? 'asTaken' : undefined),
  },
  { words: /match poster/, draw: printMatchPoster, rework: first(comeWhole) },
  { words: /portrait of the animal|royal portrait/, draw: sitForState, rework: first(dressForState) },
  {
    words: /tavern|fantasy character/,
    draw: sitInTavern,
    rework: first(comeToTavern),
    isColourful: true,
    medium: whereOpen('fineOil'),
  },
  {
    words: /\bdressed in\b/,
    draw: dressUp,
    rework: first(tryClothes),
    isColourful: true,
    medium: () => 'collage',
  },
  {
    words: /tailored suit/,
    draw: visitTailor,
    rework: first(tryOnSuit),
    isColourful: true,
    medium: ofItsTime,
  },
  {
    words: /walking home|friendly spirit/,
    draw: walkWithSpirit,
    rework: first(walkAtDusk),
    isColourful: true,
    medium: atDusk,
  },
  {
    words: /both animals|one green sofa/,
    draw: shareSofa,
    rework: (photos, _wish, _eyes, shown) => readyForSofa(photos, shown),
  },
  { words: /ink landscape/, draw: paintInInk, rework: first(comeWhole) },
  { words: /postcard/, draw: printPostcard, medium: asTaken, staysThere: true },
  {
    words: /paper flags|garland|bunting/,
    draw: hangFlags,
    staysThere: true,
    rework: first(keepTable),
    medium: () => 'asTaken',
  },
  { words: /concept book/, draw: printHouseBook, medium: asTaken, staysThere: true, rework: designHouse },
  {
    words: /the same room/,
    draw: keepPhoto,
    rework: first(furnishCorner),
    medium: asTaken,
    staysThere: true,
  },
  {
    words: /the same place/,
    draw: keepPlace,
    staysThere: true,
    medium: asTaken,
    rework: first(changeSeason),
  },
  {
    words: /same photograph|restored .*photograph/,
    draw: mountPhoto,
    keepsLight: true,
    rework: first(repairPhoto),
    medium: () => 'asTaken',
  },
  {
    words: /batik/,
    draw: poseInBatik,
    isColourful: true,
    rework: first(wearBatik),
    medium: whereOpen('render'),
  },
  {
    words: /id photo/,
    draw: sitForPassport,
    isColourful: true,
    rework: first(prepareForPassport),
    medium: (_wish, style) => (!style || style === 'photo' ? 'passport' : undefined),
  },
  {
    words: /golden hour/,
    isColourful: true,
    draw: enjoyGoldenHour,
    rework: first(dressForSun),
  },
  {
    words: /\b(in|with|wearing) an? .*\b(hat|beret)\b/,
    draw: wearHat,
    staysThere: true,
    rework: first((photo, wish, _eyes, size) => sitInHats(photo, wish, size)),
    medium: asTaken,
  },
  {
    words: /oil portrait/,
    draw: sitForOil,
    isColourful: true,
    rework: first(photo => noteHead(photo)),
    medium: (_wish, style) => (!style || style === 'paint' || style === 'oil' ? 'fineOil' : undefined),
  },
  {
    // Somebody and a piece of clothing, without a word.
    words: /^$/,
    draw: tryOn,
    rework: (photos, _wish, _eyes, { known }) => tryGarment(photos, known?.[1]),
    medium: asTaken,
    isColourful: true,
  },
  {
    words: /^(?!.*\b(portrait|person)\b)/,
    isForGrey: true,
    draw: mountPhoto,
    keepsLight: true,
    rework: first(async (photo, wish, eyes) => {
      const whole = await restorePhoto(photo, eyes.lookAt)
      return dyeNamed({ ...whole, raster: await eyes.colour(whole) }, wish)
    }),
    medium: () => 'asTaken',
  },
  // Photos that have colours already get them back fresh.
  {
    words: { test: text => /faded colours/.test(text) || DYED.test(text) },
    draw: mountPhoto,
    staysThere: true,
    rework: first(async (photo, wish) => {
      const whole = await repairPhoto(photo)
      return dyeNamed({ ...whole, raster: freshenColours(whole.raster) }, wish)
    }),
    medium: () => 'asTaken',
  },
  {
    words: { test: text => /\b(person|portrait|somebody|you|me)\b/.test(text) || hasPlace(text) },
    draw: travel,
    isColourful: true,
    rework: first(comeToPlace),
    medium: whereOpen('gouache'),
  },
  // The photo as it is, in the style's own manner.
  { words: /./, draw: keepPhoto, medium: whereOpen('gouache'), staysThere: true },
]

export function findSetting(wish: string, isGrey = false): Setting {
  const words = wish.toLowerCase()
  const found = SETTINGS.find(setting => setting.words.test(words) && (isGrey || !setting.isForGrey))
  return found ?? (SETTINGS.at(-1) as Setting)
}
