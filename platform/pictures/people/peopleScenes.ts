/*
 * Composes whole pictures with people in them, from a single portrait to a family, a panel with a
 * speech bubble and a snow globe. Each scene paints its surroundings, calls pen.startFigure and
 * then adds the people, described from words or invented, scaled into the picture through
 * pen.place. Later shapes cover earlier ones, so the order of calls decides what stands in front.
 * placePortrait paints no surroundings and doesn't start the figure; its caller does both first.
 */
import { drawAnimalHead } from '../animals/animalHeads'
import { drawSitting, findAnimal } from '../animals/drawAnimal'
import { drawBubble } from '../formats'
import type { Scene } from '../kit/Scene'
import { drawPlace } from '../places/drawPlace'
import { drawBackdrop } from '../places/rooms'
import { drawEveningTable, drawSnowGlobe } from '../places/snowGlobe'
import { findThings } from '../things/findThings'
import { describePerson, type Person } from './describePerson'
import { drawPortrait } from './faces'
import { drawFigure, type Pose } from './figures'
import { drawCouple, findPeople, inventPeople } from './groups'

/**
 * Matches anywhere in the wish, in lower case only. Whatever isn't matched here becomes a
 * portrait.
 */
const FULL_FIGURE =
  /full figure|full portrait|long dress|linen coat|walking|dancer|bowing|mid-air|skateboard|cyclist|clearing snow/

export function drawPersonScene(scene: Scene) {
  const { pen, width, height, words, wish } = scene
  const given = words.split('; ')
  const person = describePerson(given[0] ?? '', wish)
  // With several parts in the words, the first describes the person and the whole wish decides the
  // place; with a single part, the words decide both.
  drawPlace(scene, given.length > 1 ? wish : words)
  pen.startFigure()
  if (FULL_FIGURE.test(wish)) {
    // Fits a figure of 285 by 185 units into 86% of the height or the full width, whichever is
    // tighter. A picture of 300 by 400 gives 344 / 285, about 1.2, as 300 / 185 would be larger.
    const scale = Math.min((height * 0.86) / 285, width / 185)
    // The first match wins: a dancer in mid-air jumps.
    const pose: Pose = /mid-air/.test(wish)
      ? 'jump'
      : /dancer|slide/.test(wish)
        ? 'dance'
        : /walking/.test(wish)
          ? 'walk'
          : 'stand'
    if (/lantern/.test(wish)) pen.glow(width / 2, height * 0.55, height * 0.4, '#ffd9a0', 0.9)
    // A jumping figure gets no shadow and is placed higher, at 0.88 of the height instead of 0.95.
    if (pose !== 'jump') pen.shadow(width / 2, height * 0.95, 62 * scale)
    pen.place({ x: width / 2, y: height * (pose === 'jump' ? 0.88 : 0.95), scale }, () =>
      drawFigure(pen, person, pose),
    )
    if (/spirit/.test(wish)) drawCompanion(scene)
    if (/football/.test(wish))
      pen.place({ x: width * 0.78, y: height * 0.5, scale: scale * 0.36 }, () =>
        findThings('football')[0]?.draw(pen),
      )
    // Ends here so that the portrait isn't painted over the full figure.
    return
  }
  placePortrait(scene, person)
  if (/holding a young goat/.test(words)) holdGoat(scene)
}

function holdGoat({ pen, width, height }: Scene) {
  const scale = Math.min(height / 400, width / 280)
  const kid = { kind: 'goat', coat: '#efe8dc', eye: '#c9a04a' } as const
  pen.place({ x: width * 0.7, y: height * 0.82, scale: scale * 0.86, turn: 9 }, () => {
    pen.path('M-40 30C-96 60 -104 130 -90 190H70C70 120 60 60 34 24Z', kid.coat)
    drawAnimalHead(pen, kid.kind, kid)
  })
  // Painted last, so that the arm passes in front of the kid. It is laid out in parts of the
  // picture, outside the kid's own scale, so only its thickness needs scaling.
  pen.line(
    `M${width * 0.24} ${height * 0.98}C${width * 0.4} ${height * 0.94} ${width * 0.6} ${height * 0.97} ${width * 0.74} ${height * 0.93}`,
    '#d9a27c',
    24 * scale,
  )
}

/** A small friendly spirit that comes along. */
function drawCompanion({ pen, width, height, wish }: Scene) {
  // An animal found in the wish goes before a thing. If neither is found, only the glow appears.
  const animal = findAnimal(wish)
  const [thing] = findThings(wish.split('shaped like')[1] ?? '')
  const [x, y, scale] = [width * 0.8, height * 0.965, width / 420]
  pen.glow(x, y - 90 * scale, 170 * scale, '#fff0b0', 0.8)
  pen.place({ x, y, scale }, () => {
    if (animal) drawSitting(pen, animal)
    else thing?.draw(pen)
  })
}

/** As large as fits, with air above the hair. */
export function placePortrait({ pen, width, height }: Scene, person: Person) {
  // At a chance factor of 1, a picture 372 high and wide enough gives scale 1, and its upper edge
  // falls on y 20 of the portrait.
  const scale = Math.min(height / 372, width / 250) * pen.between(0.94, 1.04)
  const x = width * pen.between(0.46, 0.54) - 150 * scale
  // Puts y 392 of the portrait on the lower edge. The bust goes on to 420, so the cloth is cut off
  // by the picture and leaves no gap.
  pen.place({ x, y: height - 392 * scale, scale }, () => drawPortrait(pen, person))
}

export function drawDiver(scene: Scene) {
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
  // Outfit and cloth come after the spread, so they replace what the description gave.
  pen.place({ x: width * 0.42, y: height * 0.14, scale: height / 560, turn: 152 }, () =>
    drawFigure(pen, { ...describePerson('a woman diver', ''), outfit: 'tee', cloth: '#d9382f' }, 'dance'),
  )
}

export function drawPanel(scene: Scene) {
  const { pen, width, height, words, wish } = scene
  // The order matters: a wish with both "late" and "love" gets the street, not the plain backdrop.
  if (/late|bus/.test(wish)) drawPlace(scene, 'street')
  else if (/love|confidence/.test(wish)) drawBackdrop(scene)
  else drawPlace(scene, 'school')
  pen.startFigure()
  const person = describePerson(words.split('; ')[0] ?? '', '')
  // Counts on 440 units of height where placePortrait takes 372, which leaves air above the head
  // for the bubble.
  const scale = Math.min(height / 440, width / 270)
  pen.place({ x: width / 2 - 150 * scale, y: height - 392 * scale, scale }, () =>
    drawPortrait(pen, { ...person, mood: /late|love/.test(wish) ? 'laugh' : person.mood }),
  )
  drawBubble(scene, width * 0.74, height * 0.1, Math.min(width, height) / 330)
}

/** Parents with a child in front of them. */
export function drawFamily(scene: Scene) {
  const { pen, width, height } = scene
  drawBackdrop(scene, ['#a89a84', '#e9dec8'])
  pen.startFigure()
  // Painted in this order, so the girl comes last and stands in front of both parents. A larger
  // drop sets a person lower.
  const family = [
    { words: 'an old photograph of a man', x: 0.7, size: 0.7, drop: 0.02 },
    { words: 'an old photograph of a woman', x: 0.3, size: 0.68, drop: 0.04 },
    { words: 'a girl in a photograph', x: 0.5, size: 0.5, drop: 0.11 },
  ]
  for (const { words, x, size, drop } of family) {
    const scale = (Math.min(height / 372, width / 250) * size) / 0.92
    // Here "old" belongs to the photograph, so it is taken out before the words describe a person.
    const person = { ...describePerson(words.replace('old ', ''), 'suit'), hat: undefined }
    const top = height * (1 + drop) - 392 * scale
    pen.place({ x: width * x - 150 * scale, y: top, scale }, () => drawPortrait(pen, person))
  }
}

export function drawWedding(scene: Scene) {
  drawBackdrop(scene, ['#c9b79c', '#efe3cb'])
  scene.pen.startFigure()
  drawCouple(scene)
}

/** Two people in winter coats in a ball of glass. */
export function drawGlobe(scene: Scene) {
  const { pen, words } = scene
  drawEveningTable(scene)
  pen.startFigure()
  const named = findPeople(words)
  // A single named person isn't enough for a pair: then both are invented.
  const people = named.length > 1 ? named : inventPeople(3, 2, '#c9433c', 'coat')
  drawSnowGlobe(scene, ({ x, y, size }) => {
    const scale = size / 265
    // The first stands on the left and the second on the right, 0.37 of the size from the middle.
    // Both get a coat in a fixed colour, whatever they wore before.
    for (const [index, person] of people.slice(0, 2).entries())
      pen.place(
        { x: x + (index ? 1 : -1) * size * 0.37 - 150 * scale, y: y + size * 1.08 - 404 * scale, scale },
        () => drawPortrait(pen, { ...person, outfit: 'coat', cloth: index ? '#c9433c' : '#2f5f86' }),
      )
    return []
  })
}
