/*
 * Chooses a painter for a place by matching patterns against words, and holds the painters that
 * put together a whole landscape from the parts in its neighbours. drawPlace fills the ground
 * behind everything, while drawWeather is meant to come after all else, since what it draws falls
 * in front. The place is looked up in the wish unless another text is given, but the weather is
 * read from the scene's words. Within a painter the order of calls is the depth: what is drawn
 * later covers what lies farther away.
 */
import { type Colour, mix } from '../kit/colours'
import type { Draw, Scene } from '../kit/Scene'
import { drawBalcony } from './balcony'
import { drawEveningHarbour } from './eveningHarbour'
import { drawAttic, drawEmptyCorner, drawKitchen } from './homes'
import {
  drawCloud,
  drawDunes,
  drawForest,
  drawHills,
  drawMeadow,
  drawPeaks,
  drawShore,
  drawSky,
  drawStars,
  drawStreaks,
} from './landscapes'
import { drawPineForest } from './pineForest'
import { drawBackdrop, drawCourtyard, drawLibrary, drawRoom, drawTavern } from './rooms'
import { drawSunsetCity } from './sunsetRoof'
import {
  drawCanal,
  drawHillTown,
  drawLanternStreet,
  drawNeonStreet,
  drawRain,
  drawRooftop,
  drawSnow,
  drawStreet,
} from './towns'
import { drawCurtain, drawTrainWindow } from './windows'

/**
 * The first pattern that fits wins, so narrow ones must stand before wide ones: "harbour wall"
 * would otherwise end at the shore with "harbour", and "old street" among the plain streets. The
 * patterns must stay without a g flag, with which `test` would remember its last position between
 * calls.
 */
const PLACES: [RegExp, Draw][] = [
  [/galaxy|many stars|under stars|night sky|\btent\b/, drawGalaxy],
  [/window seat|train window|on a night train/, drawTrainWindow],
  [/curtain/, drawCurtain],
  [/same room|double page/, drawRoom],
  [/attic/, drawAttic],
  [/kitchen/, drawKitchen],
  [/empty corner/, drawEmptyCorner],
  [/tiled courtyard/, drawCourtyard],
  [/balcony/, drawBalcony],
  [/canal/, drawCanal],
  [/lantern.*street|street.*lantern|walking home at dusk|old street/, drawLanternStreet],
  [
    /neon|noodle bar|roller rink|blinking lights|wet cobblestones|city lights|vending machine|taxi in the rain|street corner in the rain/,
    drawNeonStreet,
  ],
  [/library|bookshel|bookcase|shelves/, drawLibrary],
  [/tavern|candlelit|candle/, drawTavern],
  [/warm rooftop/, drawSunsetCity],
  [/rooftop|roof in the city|skyline/, drawRooftop],
  [/harbour wall/, drawEveningHarbour],
  [/\bpines?\b/, drawPineForest],
  [/hillside of small houses|village under|crowded market from above|sleeping town|paper city/, drawHillTown],
  [/living room|corner, |sofa|interior|same room|workshop|hat shop|\bhut\b.*inside|radio on/, drawRoom],
  [/street|village|bakery|market|station|shop window|school yard|school/, drawStreet],
  [/crayon clouds|clouds over|above the clouds|big cloud/, drawCloudscape],
  [/dune|desert/, drawDunes],
  [/fog|forest|birches/, drawForest],
  [
    /harbour|ferry|\bsea\b|lake|mooring|beach|tide|\bdeck\b|wheelhouse|boat|river/,
    scene => void drawShore(scene),
  ],
  [/mountain|peak|alps|highland|snow in front/, drawMountains],
  [/grass|garden|hill|valley|meadow|tree|kite|golden hour/, drawLand],
]

/** Draws the place that the words name; without one, a plain backdrop. */
export function drawPlace(scene: Scene, text = scene.wish) {
  // A plain ground beats a place named in the same text, and white beats blue: "white background
  // by the sea" gives a white studio, not a shore.
  const white = /white background|white wall/.test(text)
  const blue = /light blue background/.test(text)
  const place = PLACES.find(([pattern]) => pattern.test(text))?.[1]
  if (white || blue) drawStudio(scene, white ? ['#f6f4f0', '#e6e3de'] : ['#c3dcf1', '#a5c7e6'])
  else if (place) place(scene)
  else drawBackdrop(scene)
}

/**
 * Plain studio grounds don't count: "light blue background" alone gives false, though drawPlace
 * has a ground for it.
 */
export function hasPlace(text: string): boolean {
  return PLACES.some(([pattern]) => pattern.test(text))
}

/** What falls from the sky, in front of everything. */
export function drawWeather(scene: Scene) {
  // Only one kind falls, the first that fits: petals in the rain are petals alone. A balcony is
  // left out of the rain because drawBalcony draws its own, behind the railing.
  const { words } = scene
  if (/confetti/.test(words)) drawSnow(scene, 70, ['#ff6b6b', '#ffd166', '#5fc4b4', '#b79bff', '#fffaf0'])
  else if (/petals/.test(words)) drawSnow(scene, 60, ['#ffc4d3', '#ffe3ea', '#f79ab3'])
  else if (/first snow|snow is falling|fresh snow|deep winter|snow in|clearing snow/.test(words))
    drawSnow(scene)
  else if (/\brain\b(?!coat)|rainy/.test(words) && !/after rain|rain clouds|balcony|neon|window/.test(words))
    drawRain(scene)
}

function drawStudio({ pen }: Scene, [middle, rim]: [Colour, Colour]) {
  pen.cover(pen.radial([middle, middle, rim], 0.5, 0.4, 0.8))
}

export function drawLand(scene: Scene) {
  drawSky(scene)
  drawStreaks(scene)
  drawHills(scene)
  drawMeadow(scene)
}

/**
 * Hills come after the peaks and cover their feet.
 */
function drawMountains(scene: Scene) {
  drawSky(scene)
  drawStreaks(scene)
  drawPeaks(scene)
  drawHills(scene, { from: 0.68, layers: 4 })
}

function drawCloudscape(scene: Scene) {
  const { pen, width, height, light } = scene
  drawSky(scene)
  // A sky with fewer than two colours borrows the far colour of the light for those it lacks.
  const [top = light.far, middle = light.far] = light.sky
  const sides = pen.pick([
    [0.18, 0.8, 0.34, 0.9, 0.5],
    [0.84, 0.22, 0.68, 0.1, 0.55],
  ])
  sides.forEach((side, index) => {
    // Runs over 0, 0.25, 0.5, 0.75 and 1 for the five clouds: they sink from 0.36 to 0.98 of the
    // height and grow paler as they come nearer. An arrangement needs at least two clouds, or this
    // would divide by zero.
    const near = index / (sides.length - 1)
    const colour = mix(middle, '#fffaf2', 0.5 + near * 0.42)
    drawCloud(
      pen,
      width * side,
      height * (0.36 + near * 0.62),
      0.42 + near * 0.5,
      colour,
      mix(top, colour, 0.45),
    )
  })
}

/** The galaxy as a band of light across the night. */
export function drawGalaxy(scene: Scene) {
  const { pen, width, height } = scene
  pen.cover(pen.linear(['#050a1f', '#14204f', '#3f4a8f', '#d98f7a']))
  // The band climbs from 0.56 of the height at the left to 0.06 at the right; glows and small
  // stars below share this line, so both must use the same slope.
  const slope = height * 0.5
  pen.times(46, index => {
    const along = index / 45
    const x = width * (0.1 + along * 0.8) + pen.between(-22, 22)
    const y = height * 0.06 + (1 - along) * slope + pen.between(-16, 16)
    pen.glow(x, y, pen.between(20, 52), pen.pick(['#9aa8ff', '#f0b8e0', '#ffd9b0', '#7fd0ff']), 0.2)
  })
  drawStars(pen, width, height * 0.8, 240)
  pen.times(160, index => {
    const along = index / 160
    pen.circle(
      width * (0.08 + along * 0.84) + pen.between(-20, 20),
      height * 0.06 + (1 - along) * slope + pen.between(-26, 26),
      pen.between(0.3, 1.1),
      '#fffdf4',
      { opacity: 0.9 },
    )
  })
  pen.ridge(pen.wave(10), height * 0.8, '#121a3a')
  pen.ridge(pen.wave(7), height * 0.88, '#0a1026')
  // Roofs stand on the ridges only if the words name a town, a village or a roof.
  if (!/town|village|roof/.test(scene.words)) return
  // Steps of 17 to 30 against widths of 18 to 28 let some houses overlap and leave gaps between
  // others. Starting at -6 cuts the first one off at the edge, so the row seems to go on.
  for (let x = -6; x < width; x += pen.between(17, 30)) {
    const [wide, top] = [pen.between(18, 28), height * pen.between(0.83, 0.93)]
    // A gable rises by half the width of its house: 12 for one that is 24 wide.
    pen.path(
      `M${x} ${height}V${top}l${wide / 2} ${-wide * 0.5}l${wide / 2} ${wide * 0.5}V${height}Z`,
      pen.pick(['#161d3f', '#1d2650', '#10163a']),
    )
    pen.rect(x + wide * 0.36, top + 6, 6, 8, '#ffd07a', { opacity: pen.between(0.3, 1) })
  }
}
