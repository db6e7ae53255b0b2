import { drawAnimalPortrait, drawAntlers, drawLying, drawSitting, findAnimal, findAnimals } from './animals'
import { type Colour, colourIn } from './colours'
import { drawDoll } from './dolls'
import { DREAMS, drawCloth, drawFlow, drawKaleidoscope } from './dreams'
import { drawPortrait } from './faces'
import { drawFigure, type Pose } from './figures'
import { drawBoldPoster, drawBubble, drawCard, drawComic, drawStamp, drawStickerSheet } from './formats'
import { drawSofa } from './furniture'
import { drawBand, drawCouple, drawCrowd, drawSnowGlobe, drawTeam, findPeople, inventPeople } from './groups'
import { drawHills, drawPeaks, drawShore } from './landscapes'
import { drawMap } from './maps'
import { drawMiniature } from './miniatures'
import { describePerson, type Person } from './people'
import { drawPlace, drawWeather, hasPlace } from './places'
import { drawBackdrop, drawRoom, drawTable } from './rooms'
import type { Draw, Scene } from './Scene'
import { findBoat, findThings, findVehicle } from './things'

const PERSON =
  /\b(man|woman|girl|boy|teenager|aunt|uncle|captain|clockmaker|milliner|librarian|host|keeper|detective|fiddler|dancer|wizard|queen|artist|person|people|portrait|professor|madame|inspector|lupe|zadie|orso|lin|pell)\b/
const FULL_FIGURE =
  /full figure|full portrait|long dress|linen coat|walking|dancer|bowing|mid-air|skateboard|cyclist|hut keeper clearing/

/** The first line whose words fit decides what is drawn. */
const RECIPES: [RegExp, Draw][] = [
  [/sticker/, drawStickerSheet],
  [/four-panel/, drawComic],
  [/fantasy map/, drawMap],
  [/postage stamp|republic of|kingdom of/, drawStamp],
  [/cut-away|cut open|rooms and tiny|inside a walnut|two-storey/, drawMiniature],
  [/snow globe/, drawGlobe],
  [/four musicians|rooftop band/, drawBand],
  [/football team/, drawTeam],
  [/wedding/, drawWedding],
  [/bold poster|the word |concert poster|yellow poster/, drawBoldPoster],
  [/book cover/, drawBook],
  [/bingo card/, drawBingoCard],
  [/web comic panel/, drawPanel],
  [/both animals/, drawTwoPets],
  [/ink landscape/, drawInkLandscape],
  [/needle-felted|felt doll|vinyl figure/, drawDoll],
  [/symmetrical garden/, drawKaleidoscope],
  [/thick oil strokes/, drawFlow],
  [/batik cloth/, drawCloth],
  [/jazz trio/, drawBand],
  [/\bdiver\b/, drawDiver],
]

export function composeScene(scene: Scene, faces: number[][] = []) {
  if (faces.length) drawFaces(scene, faces)
  else (RECIPES.find(([words]) => words.test(scene.words))?.[1] ?? drawSubject)(scene)
  drawWeather(scene)
}

function drawSubject(scene: Scene) {
  const { words, wish } = scene
  if (findAnimal(words)) drawAnimalScene(scene)
  else if (PERSON.test(words)) drawPersonScene(scene)
  else if (findBoat(words) && /harbour|sea|lake|boat|tide|ferry/.test(words)) drawBoatScene(scene)
  else if (findVehicle(words) && /street|rain|night|wall|mountain|alps/.test(words)) drawVehicleScene(scene)
  else if (hasPlace(wish) && !hasSubject(words)) drawPlace(scene)
  else drawStillLife(scene)
}

function drawPersonScene(scene: Scene) {
  const { pen, width, height, words, wish } = scene
  const given = words.split('; ')
  const person = describePerson(given[0] ?? '', wish)
  drawPlace(scene, given.length > 1 ? wish : words)
  pen.startFigure()
  if (FULL_FIGURE.test(wish)) {
    const scale = (height * 0.86) / 285
    const pose: Pose = /mid-air/.test(wish)
      ? 'jump'
      : /dancer|slide/.test(wish)
        ? 'dance'
        : /walking/.test(wish)
          ? 'walk'
          : 'stand'
    if (pose !== 'jump') pen.shadow(width / 2, height * 0.95, 62 * scale)
    pen.place({ x: width / 2, y: height * (pose === 'jump' ? 0.88 : 0.95), scale }, () =>
      drawFigure(pen, person, pose),
    )
    return
  }
  placePortrait(scene, person)
}

/** As large as fits, with air above the hair. */
function placePortrait({ pen, width, height }: Scene, person: Person) {
  const scale = Math.min(height / 372, width / 250)
  pen.place({ x: width / 2 - 150 * scale, y: height - 392 * scale, scale }, () => drawPortrait(pen, person))
}

function drawAnimalScene(scene: Scene) {
  const { pen, width, height, words, wish } = scene
  const animal = findAnimal(words)
  if (!animal) return
  const isGrand = /oil portrait of the animal|admiral|duchess|throne|armour|lace collar/.test(words)
  if (isGrand)
    drawBackdrop(
      scene,
      /storm/.test(words)
        ? ['#3f5a6f', '#8fa6b0']
        : pen.pick<[Colour, Colour]>([
            ['#3a4a3c', '#7f8f6a'],
            ['#5c2f33', '#b5785a'],
            ['#2f3a5a', '#8a93b0'],
          ]),
    )
  else drawPlace(scene, words)
  pen.startFigure()
  const scale = Math.min(width / 300, height / 300)
  if (isGrand || /portrait|under lanterns|window seat|same person|avatar/.test(wish)) {
    const size = Math.min(height / 400, width / 280) * 1.04
    pen.place({ x: width / 2 - 150 * size, y: height - 404 * size, scale: size }, () =>
      drawAnimalPortrait(pen, animal, wish),
    )
    return
  }
  const ground = height * 0.92
  pen.shadow(width / 2, ground, 100 * scale)
  const isLying = animal.isSleepy || /cushion|asleep|sleeping|upside/.test(words)
  pen.place({ x: width / 2, y: ground, scale: scale * (isLying ? 1.25 : 1.22) }, () => {
    if (isLying)
      pen.path('M-112 6C-124 -30 -80 -34 0 -32C80 -34 124 -30 112 6C90 16 -90 16 -112 6Z', '#e8a04a')
    if (isLying) pen.place({ y: -22 }, () => drawLying(pen, animal))
    else drawSitting(pen, animal)
    if (animal.kind === 'deer') drawAntlers(pen, 0, -186, 0.62, /lantern/.test(words))
    if (/orange on|full of oranges|pool/.test(words)) pen.circle(0, -208, 17, '#f4902f')
  })
  if (/spring|pool|water/.test(words)) drawPool(scene, ground)
}

function drawPool({ pen, width, height }: Scene, ground: number) {
  pen.rect(
    0,
    ground - height * 0.2,
    width,
    height,
    pen.linear([
      ['#a5dde0', 0.92],
      ['#3f8fa0', 0.98],
    ]),
  )
  pen.times(16, () =>
    pen.line(
      `M${pen.between(0, width)} ${pen.between(ground - height * 0.17, height)}q14 -5 28 0`,
      '#ffffff',
      1.8,
      { opacity: 0.6 },
    ),
  )
  pen.times(9, () => {
    const [x, y] = [pen.between(0, width), pen.between(ground - height * 0.16, height * 0.98)]
    pen.circle(x, y, 11, '#f4902f')
    pen.ellipse(x - 3, y - 4, 3, 2, '#ffd9a0')
  })
  pen.times(6, index => pen.glow(width * (index / 5), ground - height * 0.24, height * 0.16, '#ffffff', 0.5))
}

/** Things that are the subject wherever they stand. */
function hasSubject(words: string): boolean {
  return /lighthouse|\btent|lantern in|statue|heron|mooring post|umbrella/.test(words)
}

function drawVehicleScene(scene: Scene) {
  const { pen, width, height, words } = scene
  drawPlace(scene, words)
  pen.startFigure()
  const scale = Math.min(width / 270, height / 260)
  pen.shadow(width / 2, height * 0.9, 112 * scale, 0.5)
  pen.place({ x: width / 2, y: height * 0.9, scale }, () => findVehicle(words)?.draw(pen))
}

function drawBoatScene(scene: Scene) {
  const { pen, width, height, words } = scene
  const horizon = drawShore(scene, 0.5)
  pen.startFigure()
  const boat = findBoat(words)
  const size = Math.min(width, height) / 300
  const [x, y] = [width * pen.between(0.42, 0.58), horizon + height * 0.25]
  pen.place({ x, y: y + 3, scale: size * 0.95, scaleY: -size * 0.5, opacity: 0.26 }, () => boat?.draw(pen))
  pen.place({ x, y, scale: size * 0.95 }, () => boat?.draw(pen))
  pen.times(4, index =>
    pen.line(
      `M${x - 80 * size + index * 9} ${y + 5 + index * 7}h${130 * size - index * 20}`,
      '#fffaf0',
      1.6,
      { opacity: 0.6 },
    ),
  )
  if (!/gull/.test(words)) return
  pen.times(5, () => {
    const [left, top, wing] = [
      pen.between(width * 0.15, width * 0.85),
      pen.between(height * 0.1, height * 0.36),
      pen.between(6, 12),
    ]
    pen.line(
      `M${left - wing} ${top - wing * 0.3}Q${left - wing * 0.4} ${top - wing * 0.7} ${left} ${top}Q${left + wing * 0.4} ${top - wing * 0.7} ${left + wing} ${top - wing * 0.3}`,
      '#3a4456',
      1.8,
    )
  })
}

function drawStillLife(scene: Scene) {
  const { pen, width, height, words } = scene
  const things = findThings(words)
  if (!things.length && pen.random() < 0.6) {
    pen.pick(DREAMS)(scene)
    return
  }
  const isOutside = hasSubject(words) && hasPlace(words)
  const onTable = (!isOutside && pen.random() < 0.5) || /window|sill|table|breakfast/.test(words)
  const ground = onTable ? drawTable(scene) : height * 0.86
  if (isOutside) drawPlace(scene, words)
  else if (!onTable) drawBackdrop(scene)
  pen.startFigure()
  const size = Math.min(width, height) / 300
  const [first, second] = things.length
    ? things
    : findThings(pen.pick(['flowers', 'a cup', 'a lantern', 'a lemon', 'a teapot', 'a plant']))
  const shift = second ? 0.12 : 0
  if (second) {
    pen.shadow(width * 0.5 + 76 * size, ground - 6 * size, 60 * size)
    pen.place({ x: width * 0.5 + 76 * size, y: ground - 6 * size, scale: size * 0.66 }, () =>
      second.draw(pen),
    )
  }
  pen.shadow(width * (0.5 - shift), ground, 98 * size)
  pen.place({ x: width * (0.5 - shift), y: ground, scale: size * (second ? 1.05 : 1.3) }, () =>
    first?.draw(pen),
  )
}

function drawDiver(scene: Scene) {
  const { pen, width, height } = scene
  const edge = height * 0.72
  drawBackdrop(scene, ['#f0a17c', '#ffe0a8'])
  pen.rect(0, edge, width, height, pen.linear(['#5fc4cf', '#12526f']))
  pen.times(14, () =>
    pen.line(`M${pen.between(0, width)} ${pen.between(edge + 8, height)}q16 -6 32 0t32 0`, '#e9fbff', 2, {
      opacity: 0.6,
    }),
  )
  pen.startFigure()
  pen.rect(0, height * 0.2, width * 0.34, 9, '#fff6e3')
  pen.place({ x: width * 0.42, y: height * 0.14, scale: height / 560, turn: 152 }, () =>
    drawFigure(pen, { ...describePerson('a woman diver', ''), outfit: 'tee', cloth: '#d9382f' }, 'dance'),
  )
}

function drawFaces(scene: Scene, faces: number[][]) {
  const { pen, words } = scene
  const isTeam = /football/.test(words)
  if (/snow globe/.test(words)) {
    drawGlobe(scene)
    return
  }
  drawPlace(scene, isTeam ? 'grass' : words)
  pen.startFigure()
  const shirt = isTeam ? '#d9483f' : '#f7f2e8'
  const people = inventPeople(faces.length * 7, faces.length, shirt, isTeam ? 'tee' : 'suit')
  drawCrowd(scene, faces, isTeam ? people.map(person => ({ ...person, pattern: 'stripes' })) : people)
}

function drawGlobe(scene: Scene) {
  const { pen, words } = scene
  drawTable({ ...scene, words: '' })
  pen.startFigure()
  const people = findPeople(words)
  drawSnowGlobe(scene, people.length > 1 ? people : inventPeople(3, 2, '#c9433c', 'coat'))
}

function drawWedding(scene: Scene) {
  drawBackdrop(scene, ['#c9b79c', '#efe3cb'])
  scene.pen.startFigure()
  drawCouple(scene)
}

function drawBook(scene: Scene) {
  const frame = scene.pen.pick<Colour>(['#102542', '#8a2f3a', '#1f5f5a', '#e0a93c', '#4b3aa8'])
  drawCard(scene, frame, inner => {
    const { words } = scene
    const subject = /tram/.test(words)
      ? 'tram at night street'
      : /spoon|coffee/.test(words)
        ? 'a cup'
        : /deer/.test(words)
          ? 'deer with lantern in a forest'
          : /우산|rain/.test(words)
            ? 'umbrella'
            : words
    const page = { ...inner, words: subject, wish: subject }
    if (/tram/.test(subject)) {
      drawPlace(page, 'neon')
      inner.pen.place({ x: inner.width / 2, y: inner.height * 0.9, scale: 1.2 }, () =>
        findThings('tram')[0]?.draw(inner.pen),
      )
    } else drawSubject(page)
  })
}

function drawBingoCard(scene: Scene) {
  const frame = colourIn(scene.words.split('border').at(-2)?.slice(-14) ?? '') ?? '#f2b632'
  drawCard(scene, frame, inner => {
    drawBackdrop(inner)
    const { pen, words } = scene
    const animal = findAnimal(words)
    if (!animal) return placePortrait(inner, describePerson(words.split('; ')[0] ?? '', ''))
    pen.place({ x: inner.width / 2, y: inner.height * 0.92, scale: 1.45 }, () => drawSitting(pen, animal))
  })
}

function drawPanel(scene: Scene) {
  const { pen, width, height, words, wish } = scene
  if (/late|bus/.test(wish)) drawPlace(scene, 'street')
  else if (/love|confidence/.test(wish)) drawBackdrop(scene)
  else drawPlace(scene, 'school')
  pen.startFigure()
  const person = describePerson(words.split('; ')[0] ?? '', '')
  const scale = Math.min(height / 440, width / 270)
  pen.place({ x: width / 2 - 150 * scale, y: height - 392 * scale, scale }, () =>
    drawPortrait(pen, { ...person, mood: /late|love/.test(wish) ? 'laugh' : person.mood }),
  )
  drawBubble(scene, width * 0.74, height * 0.1, Math.min(width, height) / 330)
}

function drawTwoPets(scene: Scene) {
  const { pen, width, height, words } = scene
  drawRoom({ ...scene, wish: 'lot of plants' })
  pen.startFigure()
  drawSofa(pen, width / 2, height * 0.98, width * 0.92, '#3f8f6a')
  const [left, right] = findAnimals(words)
  const scale = (width / 400) * 0.82
  if (left) pen.place({ x: width * 0.33, y: height * 0.84, scale }, () => drawSitting(pen, left))
  if (right) pen.place({ x: width * 0.67, y: height * 0.84, scale }, () => drawSitting(pen, right))
}

function drawInkLandscape(scene: Scene) {
  const { pen, width, height } = scene
  pen.cover('#f4efe2')
  const sunX = width * pen.between(0.2, 0.8)
  pen.circle(sunX, height * 0.22, 20, '#d98a7a')
  const grey = {
    ...scene,
    light: { ...scene.light, far: '#c4c8c4', near: '#2a2f36', sky: ['#f4efe2', '#f4efe2'] },
  }
  if (/peak|steep/.test(scene.words)) drawPeaks(grey, height * 0.72, height * 0.56)
  drawHills(grey, { from: 0.42, layers: 4, isSteep: true })
  pen.times(4, index =>
    pen.rect(
      0,
      height * (0.42 + index * 0.13),
      width,
      height * 0.13,
      pen.linear([
        ['#f4efe2', 0],
        ['#f4efe2', 0.8],
        ['#f4efe2', 0],
      ]),
    ),
  )
  const [x, y] = [width * 0.5, height * 0.84]
  pen.line(`M${x - 60} ${y}Q${x} ${y - 26} ${x + 60} ${y}`, '#2a2f36', 4)
  pen.line(`M${x + 4} ${y - 14}v-14`, '#b5402f', 5)
  pen.circle(x + 4, y - 32, 4, '#2a2f36')
}
