/*
 * Turns the words of a scene into one picture by trying patterns from the special to the general.
 * Faces lead straight to drawSeats; otherwise the first matching recipe draws, and failing that
 * drawAnything chooses between lettering and a subject, which drawSubject sorts into people,
 * animals, boats, vehicles, places or a still life. Weather is painted last, over whatever came
 * out. Book covers come back to drawSubject with replaced words, so a change to its order reaches
 * them too.
 */
import { drawAnimalScene, drawTwoPets } from './animals/animalScenes'
import { drawSitting, findAnimal } from './animals/drawAnimal'
import { drawBoldPoster, drawCard, drawComic, drawPortraitRow, drawStamp, drawStickerSheet } from './formats'
import { type Colour, colourIn } from './kit/colours'
import type { Draw, Scene } from './kit/Scene'
import { describePerson } from './people/describePerson'
import { drawDoll } from './people/dolls'
import { drawBand, drawTeam } from './people/groups'
import {
  drawDiver,
  drawFamily,
  drawGlobe,
  drawPanel,
  drawPersonScene,
  drawWedding,
  placePortrait,
} from './people/peopleScenes'
import { drawPlace, drawWeather, hasPlace } from './places/drawPlace'
import { drawCloth, drawFlow, drawKaleidoscope } from './places/dreams'
import { drawInkLandscape } from './places/inkLandscape'
import { drawMap } from './places/maps'
import { drawMiniature } from './places/miniatures'
import { drawBackdrop } from './places/rooms'
import { drawSeats } from './settings/drawSeats'
import { findBoat, findThings, findVehicle } from './things/findThings'
import { drawBoatScene, drawStillLife, drawVehicleScene } from './things/thingScenes'
import { drawWords } from './words/drawWords'
import { wantsWords } from './words/wantsWords'

/**
 * Matches whole lower-case words only, so a plural needs an entry of its own. It must stay without
 * the g flag: it is tested again and again, and test would then go on from where the last match
 * ended.
 */
const PERSON =
  /\b(man|woman|girl|boy|teenager|aunt|uncle|captain|clockmaker|milliner|librarian|host|keeper|detective|fiddler|dancer|wizard|queen|artist|person|people|grandmother|grandfather|grandma|mother|father|sister|brother|friend|baby|child|kid|princess|king|hero|chef|baker|sailor|knight|nurse|teacher|portrait|professor|madame|inspector|lupe|zadie|orso|lin|pell)\b/

/** The first line whose words fit decides what is drawn. */
const RECIPES: [RegExp, Draw][] = [
  [/needle-felted|felt doll|vinyl figure/, scene => drawDoll(scene)],
  [/sticker/, drawStickerSheet],
  [/four-panel/, drawComic],
  [/fantasy map/, drawMap],
  [/postage stamp|republic of|kingdom of/, drawStamp],
  [/cut-away|cut open|rooms and tiny|inside a walnut|two-storey/, drawMiniature],
  [/snow globe/, drawGlobe],
  [/four musicians|rooftop band/, drawBand],
  [/football team/, drawTeam],
  [/wedding/, drawWedding],
  [/family photograph/, drawFamily],
  [/portrait frames|four portraits/, drawPortraitRow],
  [/bold poster|concert poster|yellow poster/, drawBoldPoster],
  [/book cover/, drawBook],
  [/bingo card/, drawBingoCard],
  [/web comic panel/, drawPanel],
  [/both animals/, drawTwoPets],
  [/ink landscape/, drawInkLandscape],
  [/symmetrical garden/, drawKaleidoscope],
  [/thick oil strokes/, drawFlow],
  [/batik cloth/, drawCloth],
  [/jazz trio/, drawBand],
  [/\bdiver\b/, drawDiver],
]

export function composeScene(scene: Scene, faces: number[][] = []) {
  if (faces.length) drawSeats(scene, faces)
  else (RECIPES.find(([words]) => words.test(scene.words))?.[1] ?? drawAnything)(scene)
  drawWeather(scene)
}

function drawAnything(scene: Scene) {
  const { reading, words, wish } = scene
  // Both signs together, a "; " in the words and "person" in the wish, keep the scene from
  // becoming lettering, even if there is something to read.
  const isOfPhoto = words.includes('; ') && /\bperson\b/.test(wish)
  if (reading && !isOfPhoto && wantsWords(reading, words)) drawWords(scene, reading)
  else drawSubject(scene)
}

/**
 * The order of the tests settles mixed wishes. Vehicles are looked for in the subject alone, so
 * one that is merely mentioned after "by" or "near" does not take over, whereas animals, people
 * and boats count anywhere in the words.
 */
function drawSubject(scene: Scene) {
  const { words, wish } = scene
  // "A hat on a chair by the sea" is about the hat.
  const [subject = wish] = wish.split(/,| (?:in|on|at|under|with|over|by|above|beside|near|against|inside) /)
  const [given = words] = words.split('; ')
  // A person named before the first "; " wins over an animal, provided the wish says "person".
  // Without that, the animal test comes first, and people are tried again after it.
  const isAboutPerson = PERSON.test(given) && /\bperson\b/.test(wish)
  if (isAboutPerson || /boy holding a young goat/.test(words)) drawPersonScene(scene)
  else if (findAnimal(words)) drawAnimalScene(scene)
  else if (PERSON.test(words)) drawPersonScene(scene)
  else if (findBoat(words) && /harbour|boat|sail|парусник|tide/.test(words)) drawBoatScene(scene)
  else if (findVehicle(subject) && hasPlace(words)) drawVehicleScene(scene)
  else if (isPlace(subject) || (hasPlace(wish) && !findThings(subject).length)) drawSharpPlace(scene)
  else drawStillLife(scene)
}

function isPlace(subject: string): boolean {
  // These three stand in a place rather than being one. They still reach drawSharpPlace if the
  // wish has a place and findThings knows nothing in the subject.
  return hasPlace(subject) && !/\b(tent|lighthouse|hut)\b/.test(subject)
}

/** A place that is itself the subject lies in focus. */
function drawSharpPlace(scene: Scene) {
  const { pen, width, height, words } = scene
  pen.startFigure()
  drawPlace(scene)
  // Only what follows " stands " is searched: "a meadow where stands a tent" gives "a tent".
  const [somebody] = findThings(words.split(' stands ')[1] ?? '')
  if (!somebody) return
  pen.glow(width / 2, height * 0.7, width * 0.5, '#ffe2a0', 0.6)
  // The scale follows the shorter side, so the thing fits upright and wide pictures alike: 660 by
  // 990 gives 2.
  pen.place({ x: width / 2, y: height * 0.88, scale: Math.min(width, height) / 330 }, () =>
    somebody.draw(pen),
  )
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
    // Both fields are replaced because drawSubject reads both; otherwise the rest of the request
    // would still steer the choice. Pen and size stay those of the card.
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
  // Looks for a colour in the 14 characters before the last "border": "bingo card with a bright
  // red border" leaves " a bright red ".
  const frame = colourIn(scene.words.split('border').at(-2)?.slice(-14) ?? '') ?? '#f2b632'
  drawCard(scene, frame, inner => {
    drawBackdrop(inner)
    const { pen, words } = scene
    const animal = findAnimal(words)
    // Without an animal the card shows somebody, described by the words before the first "; ".
    if (!animal) return placePortrait(inner, describePerson(words.split('; ')[0] ?? '', ''))
    pen.place({ x: inner.width / 2, y: inner.height * 0.92, scale: 1.45 }, () => drawSitting(pen, animal))
  })
}
