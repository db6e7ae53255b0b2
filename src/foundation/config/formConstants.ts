import type { AppCategory } from '#/foundation/api/records/apps'
import type { SizeId } from '#/foundation/api/records/forms'
import { platform } from '#/foundation/platform/platform'

/** Limits of a description with variables. */
export const descriptionFormConfig = {
  DESCRIPTION_MAX_LENGTH: 10000,
  MAX_VARIABLES: 10,
  MAX_OPTIONS: 10,
  VARIABLE_TEXT_MAX: 50000,
} as const

export enum DescriptionInputType {
  Input = 0,
  Checkbox = 1,
  Radio = 3,
}

export enum WordArtTextStyle {
  hiddenWord = 1,
  wordTexture = 2,
}

/** The order in which the run form shows its items. */
export const FORM_ITEM_ORDER = [
  'groupPhoto',
  'digCnet',
  'cnetVideo',
  'digital',
  'cnet',
  'video',
  'wordArt',
  'description',
  'videoGen',
  'style',
  'size',
] as const

export const HOME_FORM_ITEM_ORDER = FORM_ITEM_ORDER.filter(type => type !== 'videoGen')

// sizes

/** A rectangle that shows the proportions, in pixels. */
type Pictogram = { width: number; height: number }
const pictogram = (width: number, height: number): Pictogram => ({ width, height })

/** Sizes of the first form version. */
export const LEGACY_SIZE_PRESETS = [
  {
    sizeId: '1',
    width: '704',
    height: '704',
    ratio: '1:1',
    text: 'Square',
    builder: pictogram(14, 14),
    user: pictogram(21, 21),
  },
  {
    sizeId: '2',
    width: '576',
    height: '768',
    ratio: '3:4',
    text: 'Poster',
    builder: pictogram(12, 13),
    user: pictogram(18, 23),
  },
  {
    sizeId: '3',
    width: '512',
    height: '1024',
    ratio: '1:2',
    text: 'Portrait',
    builder: pictogram(10, 17),
    user: pictogram(15, 26),
  },
  {
    sizeId: '4',
    width: '768',
    height: '576',
    ratio: '4:3',
    text: 'Landscape',
    builder: pictogram(15, 12),
    user: pictogram(23, 18),
  },
  {
    sizeId: '5',
    width: '1024',
    height: '512',
    ratio: '2:1',
    text: 'Banner',
    builder: pictogram(17, 10),
    user: pictogram(26, 15),
  },
] as const satisfies object[]

export type SizeLabel = 'SOCIAL' | 'POSTER' | 'PCWallpaper' | 'PhoneWallpaper' | 'BANNER'

export interface SizePreset {
  sizeId: SizeId
  ratio: string
  label: SizeLabel
  width: number
  height: number
  consumer: Pictogram
  builder: Pictogram
}

function sizePreset(
  sizeId: SizeId,
  ratio: string,
  label: SizeLabel,
  [width, height]: [number, number],
  consumer: Pictogram,
  builder: Pictogram,
): SizePreset {
  return { sizeId, ratio, label, width, height, consumer, builder }
}

/** Sizes of the present form version, in the order in which they are offered. */
export const FORM_V2_SIZE_PRESETS = [
  sizePreset('1', '1:1', 'SOCIAL', [1024, 1024], pictogram(14, 14), pictogram(32, 32)),
  sizePreset('2', '3:4', 'POSTER', [768, 1024], pictogram(12, 16), pictogram(28, 38)),
  sizePreset('7', '9:16', 'PCWallpaper', [576, 1024], pictogram(11, 18), pictogram(26, 42)),
  sizePreset('3', '1:2', 'PhoneWallpaper', [512, 1024], pictogram(9, 18), pictogram(22, 42)),
  sizePreset('4', '4:3', 'PCWallpaper', [1024, 768], pictogram(16, 12), pictogram(38, 28)),
  sizePreset('6', '16:9', 'PCWallpaper', [1024, 576], pictogram(18, 11), pictogram(42, 26)),
  sizePreset('5', '2:1', 'BANNER', [1024, 512], pictogram(18, 9), pictogram(42, 22)),
] as const satisfies SizePreset[]

/** An unknown id gives the square. */
export function getSizePreset(sizeId: string): SizePreset {
  return FORM_V2_SIZE_PRESETS.find(preset => preset.sizeId === sizeId) ?? FORM_V2_SIZE_PRESETS[0]
}

/** For a form that leaves the size to its user. */
export const FREE_SIZE_PICTOGRAMS = [pictogram(30, 40), pictogram(40, 30)]

// runs

/** The value also multiplies the cost of a run. */
export enum VideoResolution {
  SD = 1,
  HD = 2,
  FHD = 3,
}

/** As events name the resolutions. */
export const VIDEO_RESOLUTION_NAMES: Record<VideoResolution, string> = {
  [VideoResolution.SD]: 'SD',
  [VideoResolution.HD]: 'HD',
  [VideoResolution.FHD]: 'FHD',
}

const VIDEO_CATEGORIES: AppCategory[] = ['1', '3']
const TYPES_WITHOUT_CHOICE = ['free_vip', 'premium']

/** The host app lets its users choose the resolution of a video; browsers always get the standard one. */
export const videoResolutionRules = {
  isVideoResolutionApp: (category?: AppCategory): boolean =>
    platform.isInApp && category !== undefined && VIDEO_CATEGORIES.includes(category),

  showResolutionPicker: ({
    appCategory,
    userType,
  }: {
    appCategory?: AppCategory
    userType: string
  }): boolean =>
    videoResolutionRules.isVideoResolutionApp(appCategory) && !TYPES_WITHOUT_CHOICE.includes(userType),

  resolutionNeedsVip: (resolution: VideoResolution | undefined, userType: string): boolean =>
    platform.isInApp && (resolution ?? VideoResolution.SD) !== VideoResolution.SD && userType === 'free',

  /** Takes the answer of the experiment `defaultResolutionTest`. */
  defaultVideoResolution(experimentValue: unknown): VideoResolution {
    if (experimentValue === 'hd') return VideoResolution.HD
    return experimentValue === 'fhd' ? VideoResolution.FHD : VideoResolution.SD
  },
}
