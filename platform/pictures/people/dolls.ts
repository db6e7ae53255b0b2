/*
 * Draws people as sitting toys, either on a shelf or inside a package when the words mention
 * vinyl. The scene is painted from back to front: wall and shelf, then shadows and small things,
 * then the toys, each placed and scaled as a whole. A toy that exists as a picture is set down as
 * it is; otherwise a body is drawn with its seat at (0, 0) and a head, which has its own
 * coordinates around x = 150, is laid over its top. Later shapes cover earlier ones, so the order
 * of calls decides what can be seen.
 */
import { type Colour, darken, lighten, lightnessOf, mix, strengthOf } from '../kit/colours'
import type { Pen, Sheet } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { findThings } from '../things/findThings'
import { drawPlant } from '../things/plants'
import { describePerson, type Person } from './describePerson'
import { drawPackage } from './drawPackage'
import { drawHairBehind, drawHairInFront, type HairStyle } from './hair'
import { drawPattern } from './outfits'

const HEAD = 1.02
const HEAD_SHAPE =
  'M96 158C95 118 122 100 150 100C178 100 205 118 204 158C205 208 180 234 150 234C120 234 95 208 96 158Z'

/** Toys have no neck: what falls to the shoulders would lie on the shelf, what ends at the chin on the chest. */
const HAIR_LENGTH: Partial<Record<HairStyle, number>> = { long: 0.86, waves: 0.86, bob: 0.8 }
const COVERS_EARS = new Set<HairStyle>(['pixie', 'bob', 'fringe', 'long', 'waves', 'afro', 'curls'])
const BEARD =
  'M122 206C128 195 142 192 150 198C158 192 172 195 178 206C182 222 168 234 150 234C132 234 118 222 122 206ZM129 203C134 216 141 221 150 221C159 221 166 216 171 203C160 208 140 208 129 203Z'

/** Soft walls; the one that differs most from the clothes is taken. */
const WALLS: [Colour, Colour][] = [
  ['#f6dcc8', '#e3b294'],
  ['#d5e5da', '#a3c4b1'],
  ['#dbe4f2', '#a9bbdb'],
  ['#f3e2b3', '#dcb96c'],
]

/**
 * The row scale has one factor for each number of dolls up to this one, so a higher limit needs
 * further factors there.
 */
export const MOST_DOLLS = 5

/** People as toys on a shelf: of felt by the window, or of vinyl in their box. */
export function drawDoll(
  scene: Scene,
  people = [describePerson(scene.words.split('; ')[0] ?? '', '')],
  gear: Sheet[] = [],
) {
  const { pen, width, height, words } = scene
  const isBoxed = /vinyl/.test(words)
  const shelf = height * 0.84
  const shown = people.slice(0, MOST_DOLLS)
  // The first person's clothes choose the wall, so the list must hold at least one person.
  drawShelf(scene, shelf, shown[0].cloth)
  if (isBoxed) {
    pen.startFigure()
    return drawPackage(scene, gear, inner => {
      // Each doll gets 150 units of width and 290 of height: two dolls in a space of 600 by 580
      // are drawn at scale 2.
      const scale = Math.min(inner.height / 290, inner.width / 150 / shown.length)
      for (const [index, person] of shown.entries())
        pen.place(
          { x: (inner.width * (index + 0.5)) / shown.length, y: inner.height - 42 * scale, scale },
          () => drawSittingDoll(pen, person, false),
        )
      // Without a photo nothing was moulded beforehand.
      const things = gear.length ? [] : findThings(words.split('accessories:')[1]?.split(', shop')[0] ?? '')
      // The first thing goes to the right of the dolls, the second to the left.
      for (const [index, thing] of things.slice(0, 2).entries())
        pen.place({ x: inner.width * [0.86, 0.14][index], y: inner.height - 6, scale: 0.34 }, () =>
          thing.draw(pen),
        )
    })
  }
  // Measures how far toy pictures rise above their seat: a square one gives 400 * 0.82 = 328
  // units. Drawn people count as 0, and the division by 0 below then gives Infinity, which leaves
  // the other two limits to decide.
  const tallest = Math.max(
    ...shown.map(({ toy }) => (toy ? TOY.side * (toy.height / toy.width + TOY.seat - 1) : 0)),
  )
  const scale =
    Math.min(height / 318, width / 225, (shelf * 0.97) / tallest) *
    [1, 0.74, 0.56, 0.4, 0.32][shown.length - 1]
  drawSewingThings(pen, width, shelf, scale)
  // Centres the row: three dolls stand at -148, 0 and 148 units from the middle.
  const placeOf = (index: number) => width / 2 + (index - (shown.length - 1) / 2) * 148 * scale
  // All shadows come before the first doll, so none falls across a neighbour.
  for (const index of shown.keys()) pen.shadow(placeOf(index), shelf + 6, 96 * scale, 0.5)
  pen.startFigure()
  for (const [index, person] of shown.entries()) {
    const x = placeOf(index)
    pen.place({ x, y: shelf + 2, scale }, () => drawSittingDoll(pen, person, true))
  }
}

/** A shelf by the window, on a wall that suits the clothes. */
export function drawShelf({ pen, width, height }: Scene, shelf: number, cloth: Colour) {
  const distance = ([wall]: [Colour, Colour]) =>
    Math.abs(lightnessOf(wall) - lightnessOf(cloth)) + strengthOf(mix(wall, cloth, 0.5)) * 0.6
  // The copy is sorted with the largest distance first, so WALLS itself keeps its order.
  const [light, shade] = WALLS.toSorted((a, b) => distance(b) - distance(a))[0]
  pen.cover(pen.radial([lighten(light, 0.4), light, shade], 0.34, 0.3, 0.95))
  // The window is somewhere to the left.
  for (const [left, wide] of [
    [0.06, 0.2],
    [0.31, 0.2],
  ])
    pen.path(
      `M${width * left} ${shelf}L${width * (left + 0.24)} 0H${width * (left + wide + 0.24)}L${width * (left + wide)} ${shelf}Z`,
      '#fffbe8',
      { opacity: 0.34 },
    )
  pen.rect(0, shelf, width, height * 0.075, pen.linear(['#e0ad78', '#c08a55']))
  // Reaches beyond the lower edge on purpose of size alone: a full height fills the rest wherever
  // the shelf lies.
  pen.rect(0, shelf + height * 0.075, width, height, pen.linear([darken(shade, 0.42), darken(shade, 0.18)]))
  pen.line(
    `M0 ${shelf + height * 0.03}q${width * 0.25} 5 ${width * 0.5} 0t${width * 0.5} 0`,
    '#a8733f',
    1.4,
    {
      opacity: 0.5,
    },
  )
}

function drawSewingThings(pen: Pen, width: number, shelf: number, scale: number) {
  pen.shadow(width * 0.13, shelf + 5, 30 * scale, 0.4)
  // The centre is 17 units above the shelf line and the radius is 22, so the ball dips 5 units
  // onto the board instead of touching its back edge.
  pen.place({ x: width * 0.13, y: shelf - 17 * scale, scale }, () => {
    pen.circle(0, 0, 22, '#e8705a')
    for (const turn of [-30, 0, 30])
      pen.line('M-20 -6Q0 -16 20 -6M-21 2Q0 -8 21 2M-18 10Q0 2 18 10', '#b84a3c', 1.6, {
        opacity: 0.6,
        transform: `rotate(${turn})`,
      })
    pen.line('M18 12q16 12 30 6', '#e8705a', 2.4)
  })
  drawPlant(pen, width * 0.88, shelf + 6, scale * 0.82, '#fbf3e4')
}

/** A toy of somebody in a photo lies in a square: its side, and in parts of that its eyes, how far the chin is below them, and where it sits. */
export const TOY = { side: 400, eyes: 0.42, length: 0.19, seat: 0.82 }

function drawSittingDoll(pen: Pen, person: Person, isFelt: boolean) {
  const { side, seat } = TOY
  if (person.toy) {
    const height = (side * person.toy.height) / person.toy.width
    // The lower edge lies 72 units below the seat whatever the height, so a taller picture grows
    // upwards only.
    return pen.picture(person.toy, { x: -side / 2, y: side * (1 - seat) - height, width: side, height })
  }
  drawDollBody(pen, person)
  // Brings the middle of the face to x = 0 and the chin to about y = -64. As the body starts at
  // -88, the head overlaps it and no neck shows.
  pen.place({ x: -150 * HEAD, y: -74 - 232 * HEAD + 8, scale: HEAD }, () => drawDollHead(pen, person, isFelt))
}

const BODY = 'M0 -88C34 -88 48 -48 49 -14C46 4 -46 4 -49 -14C-48 -48 -34 -88 0 -88Z'

/** `print` is their own, if a photo shows it. */
type Clad = Pick<Person, 'cloth' | 'skin'> & { print?: Sheet }

/** The body with its legs, without a pattern. */
export function drawBody(pen: Pen, { cloth, print }: Clad) {
  // Both legs come from one path, mirrored by the sign. They are painted before the body, which
  // hides where they begin.
  for (const side of [-1, 1]) {
    pen.path(
      `M${side * 6} -22C${side * 34} -24 ${side * 46} -8 ${side * 42} 18C${side * 40} 30 ${side * 14} 30 ${side * 12} 18Z`,
      darken(cloth, 0.34),
    )
    pen.ellipse(side * 29, 26, 20, 13, '#fbf0dc')
  }
  pen.path(BODY, cloth)
  if (print) pen.place({ clip: BODY }, () => pen.picture(print, { x: -50, y: -94, width: 100, height: 119 }))
}

export function drawArms(pen: Pen, { cloth, skin }: Clad) {
  for (const side of [-1, 1]) {
    pen.ellipse(side * 48, -46, 14, 28, darken(cloth, 0.1), {
      transform: `rotate(${side * -28} ${side * 48} -46)`,
    })
    pen.circle(side * 58, -24, 11, skin)
  }
}

/** Sits at (0, 0), with the shoulders 88 above. */
function drawDollBody(pen: Pen, person: Person) {
  const { cloth } = person
  // Arms go first, so that the body covers their inner edges.
  drawArms(pen, person)
  drawBody(pen, person)
  // The outer place clips in the doll's units, the inner one shrinks the pattern to 0.4 and puts
  // its x = 150 on the middle of the body.
  pen.place({ clip: BODY }, () =>
    pen.place({ x: -60, y: -130, scale: 0.4 }, () => drawPattern(pen, person, 0, 360)),
  )
  if (person.shirt) drawJacket(pen, person, person.shirt)
  else for (const y of [-48, -27]) pen.circle(0, y, 4.6, lighten(cloth, 0.65))
}

/** Open over a shirt, with lapels and one button. */
function drawJacket(pen: Pen, { cloth, tie }: Person, shirt: Colour) {
  pen.path('M-25 -88H25L2 -30H-2Z', shirt)
  if (tie) pen.path('M-5 -84H5L3 -74L7 -46L0 -36L-7 -46L-3 -74Z', tie)
  // The lapels lie over the slanted edges of the shirt, so they must follow it and the tie.
  for (const side of [-1, 1])
    pen.path(`M${side * 20} -90L${side * 33} -82L${side * 27} -58L${side * 2} -28Z`, lighten(cloth, 0.16))
  pen.circle(0, -18, 4.2, lighten(cloth, 0.5))
}

/** Few features, so that each survives in wool: buttons, cheeks and a stitched smile. */
function drawDollHead(pen: Pen, person: Person, isFelt: boolean) {
  const { skin, hair, hairStyle, cloth } = person
  const thread = mix(skin, '#4a1420', 0.72)
  // With a headscarf the hair shapes are drawn in the scarf's colour, or in that of the clothes.
  // Beard and moustache keep the real hair colour.
  const ownHair = hairStyle === 'scarf' ? (person.scarf ?? cloth) : hair
  const length = HAIR_LENGTH[hairStyle] ?? 1
  // The shift keeps y = 66 in place while the hair shrinks upwards: at 0.8, a tip at 234 ends near
  // 200.
  pen.place({ y: 66 * (1 - length), scaleY: length }, () => drawHairBehind(pen, hairStyle, ownHair, false))
  // Ears are drawn before the head, which covers their inner halves.
  if (!COVERS_EARS.has(hairStyle))
    for (const side of [-1, 1]) pen.circle(150 + side * 53, 172, 10, mix(skin, '#3a1030', 0.1))
  pen.path(HEAD_SHAPE, skin)
  for (const x of [117, 183])
    pen.circle(
      x,
      194,
      13,
      pen.radial([
        ['#ff6a62', 0.62],
        ['#ff6a62', 0.3],
        ['#ff6a62', 0],
      ]),
    )
  for (const x of [127, 173]) {
    pen.line(`M${x - 9} 150q9 -6 18 0`, mix(ownHair, thread, 0.4), 3.6)
    if (isFelt) drawButton(pen, x, 174)
    else {
      pen.ellipse(x, 174, 9.5, 12.5, '#1d1626')
      pen.circle(x - 3, 169, 3.6, '#ffffff')
      pen.circle(x + 3, 179, 1.8, '#ffffff', { opacity: 0.8 })
    }
  }
  // The second outline in the path is a hole under the even-odd rule; it leaves skin around the
  // mouth, which is stitched afterwards.
  if (person.beard) pen.path(BEARD, hair, { 'fill-rule': 'evenodd' })
  pen.ellipse(150, 190, 4.4, 3.4, mix(skin, '#8a2f3a', 0.4))
  pen.line('M134 205Q150 219 166 205', thread, 4)
  if (person.moustache)
    pen.path(
      'M150 197C140 189 124 196 116 209C130 211 142 210 150 204C158 210 170 211 184 209C176 196 160 189 150 197Z',
      hair,
    )
  if (person.glasses)
    for (const x of [127, 173])
      pen.line(`M${x - 18} 174a18 18 0 1 0 36 0a18 18 0 1 0 -36 0M145 172q5 -4 10 0`, person.glasses, 4)
  // Hair in front follows the face and glasses so that it can fall over them, and a cap in turn
  // covers that hair.
  drawHairInFront(pen, hairStyle, ownHair)
  if (person.cap) drawCap(pen, person.cap)
  if (!isFelt) drawShine(pen)
  pen.markFace(150, 186, 46, 40)
}

/** A window is seen in smooth heads. */
function drawShine(pen: Pen) {
  pen.withoutLight(() =>
    pen.blur(1.6, () => {
      pen.line('M114 108C119 93 128 85 141 81', '#ffffff', 9, { opacity: 0.5 })
      pen.line('M109 125L110 121', '#ffffff', 8, { opacity: 0.45 })
      pen.line('M193 114C197 126 198 138 197 148', '#ffffff', 3.6, { opacity: 0.28 })
    }),
  )
}

function drawCap(pen: Pen, colour: Colour) {
  pen.path('M90 136C84 66 114 44 150 44C186 44 216 66 210 136C180 122 120 122 90 136Z', colour)
  // The brim overlaps the lower edge of the dome, and the ribs come last to run across it.
  pen.path(
    'M88 142C86 126 92 116 100 112C130 102 170 102 200 112C208 116 214 126 212 142C180 128 120 128 88 142Z',
    lighten(colour, 0.2),
  )
  for (let x = 104; x < 200; x += 13) pen.line(`M${x} 110L${x - 1} 134`, darken(colour, 0.2), 2)
}

function drawButton(pen: Pen, x: number, y: number) {
  pen.circle(x, y, 11.5, '#1d1626')
  pen.circle(x, y, 8, '#3a2d48')
  // Four thread holes around the middle, in the pale colour of the thread.
  for (const [dx, dy] of [
    [-2.7, -2.7],
    [2.7, -2.7],
    [-2.7, 2.7],
    [2.7, 2.7],
  ])
    pen.circle(x + dx, y + dy, 1.3, '#fff3dc')
  pen.circle(x - 5, y - 6, 2.5, '#ffffff')
}
