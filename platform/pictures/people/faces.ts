/*
 * Draws heads, alone or with neck and shoulders, in one fixed set of coordinates. A person with a
 * `head` gets that picture, anybody else a face made of shapes. Portraits are painted from back to
 * front on both routes: what is behind the head, the neck, the clothes, then the face and the hat.
 * A real head is scaled until its eyes and chin are where a drawn face has them, so that hats made
 * for drawn faces can be fitted to it. `lean` tilts the whole head in a portrait, while `turn`
 * only shifts the features of a drawn face.
 */
import type { Head } from '../guests/Guest'
import { type Colour, darken, lighten, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Person } from './describePerson'
import { drawHairBehind, drawHairInFront } from './hair'
import { drawHat, drawHatBehind } from './hats'
import { drawBust } from './outfits'

const FACE =
  'M104 152C103 104 126 92 150 92C174 92 197 104 196 152C196 204 174 238 150 238C126 238 104 204 104 152Z'
// Children have rounder cheeks and a smaller chin.
const ROUND_FACE =
  'M102 154C100 104 126 90 150 90C174 90 200 104 198 154C201 202 176 234 150 234C124 234 99 202 102 154Z'

/** Where a drawn face has its eyes, and how far they are from the chin. */
export const EYES = { x: 150, y: 171 }
export const FACE_LENGTH = 67
/**
 * This is 238, the lowest point of FACE. ROUND_FACE ends 4 higher.
 */
const CHIN = EYES.y + FACE_LENGTH
const REAL_SIZE = 1.3
/** Where drawn hats have their lower edge, and half its width. */
export const BAND = { y: 112, half: 56 }
// Hoods and collars end beside the neck.
const COLLAR = 'M-200 500V290L60 268Q104 266 106 240H194Q196 266 240 268L500 290V500Z'
/** Head and shoulders; the face lies between (104, 92) and (196, 238), the shoulders end at 404. */
export function drawPortrait(pen: Pen, person: Person, drawClothes = () => drawBust(pen, person)) {
  if (person.head) return drawRealPortrait(pen, person, person.head, drawClothes)
  // The back of the head and the face are painted apart, with neck and clothes in between, so both
  // need the same lean or they would no longer fit together.
  leanHead(pen, person, () => drawBackOfHead(pen, person, true))
  drawNeck(pen, person)
  drawClothes()
  leanHead(pen, person, () => drawFace(pen, person))
}

/** The neck goes into the collar, long hair falls over it. */
function drawRealPortrait(pen: Pen, person: Person, head: Head, drawClothes: () => void) {
  // Hat, real neck and head all go through this, so they stay aligned. The plain neck and the
  // clothes stay upright and keep their size.
  const draw = (part: () => void) => leanHead(pen, person, () => enlarge(pen, part))
  draw(() => fitHat(pen, person, drawHatBehind))
  // This neck lies under the real one and is all there is to see when the picture has no skin for
  // the neck.
  drawPlainNeck(pen, head.face.skin)
  draw(() => layNeck(pen, head))
  // The clip starts at 240 beside the neck, so clothes cannot cover the neck above that height.
  pen.drape(() => pen.place({ clip: COLLAR }, drawClothes))
  draw(() => {
    layHead(pen, head)
    fitHat(pen, person, drawHat)
  })
}

/** Real hair takes more room than drawn hair: hats are wider, and sit on the forehead. */
function fitHat(pen: Pen, person: Person, draw: (pen: Pen, person: Person) => void) {
  // Broad hats sit 13 higher than the others.
  const isBroad = person.hat === 'sun' || person.hat === 'wide'
  // A beret is soft: it goes on as far as the head is wide.
  if (person.hat === 'beret') fitOnHead(pen, () => draw(pen, person), 132, 0.98)
  else fitOnHead(pen, () => draw(pen, person), isBroad ? 119 : 132)
}

export function fitOnHead(pen: Pen, draw: () => void, y: number, scale = 1.22) {
  // The inner step brings the middle of the hat's lower edge to the origin, and the outer one
  // scales it there and sets it at `y`. The edge thus lands exactly on `y` at any scale, and its
  // half width of 56 becomes about 68 at 1.22. The 112 has to agree with BAND.y.
  pen.place({ x: 150, y, scale }, () => pen.place({ x: -150, y: -112 }, draw))
}

/** Real heads look small on drawn shoulders. They grow from the chin. */
function enlarge(pen: Pen, draw: () => void) {
  // The chin moves down by 19, from 238 to 257, and everything else grows away from it. The eyes
  // end up at 257 - 67 * 1.3, about 170, so they hardly move from 171.
  pen.place({ x: 150, y: CHIN + 19, scale: REAL_SIZE }, () => pen.place({ x: -150, y: -CHIN }, draw))
}

/**
 * Neither leans nor grows, unlike the head in a portrait.
 */
function drawRealHead(pen: Pen, person: Person, head: Head) {
  fitHat(pen, person, drawHatBehind)
  layHead(pen, head)
  fitHat(pen, person, drawHat)
}

/** Eyes and chin come to the height where a drawn face has them, the neck above the collar. */
function findPlace({ eyes, chin, neck }: Head) {
  // Eyes at height 200 and a chin straight below at 334 are 134 apart, so the scale is 0.5. The
  // middle, 267, has to land on 204.5, which makes `y` 71 and puts the eyes at 171 and the chin at
  // 238. Using the distance between the points keeps the size right for a tilted head too. The two
  // points must differ, or there is no finite scale.
  const scale = FACE_LENGTH / Math.hypot(chin[0] - eyes[0], chin[1] - eyes[1])
  return {
    x: EYES.x - neck.x * scale,
    y: EYES.y + FACE_LENGTH / 2 - ((eyes[1] + chin[1]) / 2) * scale,
    scale,
  }
}

function layHead(pen: Pen, head: Head) {
  const { x, y, scale } = findPlace(head)
  const { width, height } = head.sheet
  pen.picture(head.sheet, { x, y, width: width * scale, height: height * scale })
}

/** The skin of a real neck. Clothes come over it, then the head. */
export function layNeck(pen: Pen, head: Head) {
  // `place` is the offset of the neck in the head picture's own units, so it is scaled like the
  // head. Neck and head only meet if both are drawn within the same lean and enlargement.
  const { skin, place = [0, 0] } = head.neck
  if (!skin) return
  const { x, y, scale } = findPlace(head)
  const box = { x: x + place[0] * scale, y: y + place[1] * scale }
  pen.picture(skin, { ...box, width: skin.width * scale, height: skin.height * scale })
}

function leanHead(pen: Pen, { lean }: Person, draw: () => void) {
  // The pivot is just below the chin, so the head tilts on its neck instead of sliding off it.
  pen.place({ x: 150, y: 244, turn: lean }, () => pen.place({ x: -150, y: -244 }, draw))
}

/** Only the head, for people who are small in the picture. */
export function drawHead(pen: Pen, person: Person) {
  if (person.head) return drawRealHead(pen, person, person.head)
  drawBackOfHead(pen, person, false)
  drawFace(pen, person)
}

function drawBackOfHead(pen: Pen, person: Person, hasShoulders: boolean) {
  const { hairStyle, cloth, hair } = person
  drawHatBehind(pen, person)
  // A scarf takes the colour of the clothes. drawFace makes the same choice for the front, and the
  // two must agree.
  drawHairBehind(pen, hairStyle, hairStyle === 'scarf' ? cloth : hair, hasShoulders)
}

function drawNeck(pen: Pen, { skin }: Person) {
  const shade = mix(skin, '#3a1030', 0.24)
  // The neck starts at 206, well above the chin, so the face painted later hides its upper edge.
  pen.path('M125 206V250C124 260 116 264 110 268C126 296 174 296 190 268C184 264 176 260 175 250V206Z', shade)
  pen.path('M125 224C135 246 165 246 175 224V212H125Z', mix(shade, '#2a0a28', 0.28))
}

/** In the colour that the face has in the photo, darker under the chin. */
function drawPlainNeck(pen: Pen, skin: Colour) {
  const [deep, shade, light] = [0.5, 0.24, 0.1].map(share => mix(skin, '#4a2018', share))
  pen.path(
    'M121 214C122 240 122 254 116 264C108 274 96 279 84 283C110 320 190 320 216 283C204 279 192 274 184 264C178 254 178 240 179 214Z',
    pen.linear([deep, deep, shade, light]),
  )
  // The side away from the light.
  pen.path(
    'M160 214H179C178 240 178 254 184 264C192 274 204 279 216 283L190 300C170 280 162 250 160 214Z',
    deep,
    {
      opacity: 0.28,
    },
  )
}

function drawFace(pen: Pen, person: Person) {
  const { skin, hair, hairStyle, age, isMan } = person
  const shade = mix(skin, '#3a1030', 0.26)
  const shape = age === 'child' ? ROUND_FACE : FACE
  // Ears come before the face, which covers their inner halves. A scarf hides them.
  if (hairStyle !== 'scarf') {
    pen.ellipse(103, 174, 8, 13, skin)
    pen.ellipse(197, 174, 8, 13, shade)
  }
  pen.path(shape, skin)
  // Shade and cheeks reach beyond the face, and the clip ends them at its outline.
  pen.place({ clip: shape }, () => {
    // The side away from the light, with the ridge of the nose as its border.
    const strength = pen.finish === 'round' ? 0.2 : 0.42
    pen.path(
      'M164 80H214V250H152C148 236 152 226 156 218C150 210 160 204 156 196C150 190 164 182 160 168C156 150 162 130 164 80Z',
      shade,
      { opacity: strength },
    )
    if (hairStyle !== 'bald') pen.path('M100 84H200V126C180 112 120 112 100 126Z', shade, { opacity: 0.3 })
    for (const x of [120, 180])
      pen.ellipse(
        x,
        196,
        14,
        10,
        pen.radial([
          ['#ff5a5e', 0.34],
          ['#ff5a5e', 0],
        ]),
      )
  })
  // Features move more than the head does: that is what turns a face.
  pen.place({ x: person.turn * 7 }, () => {
    // Eyes, mouth and glasses move by 7 for a `turn` of 1. The nose moves 3 more, 10 in all, since
    // it stands out from the face.
    drawEyes(pen, person)
    drawNoseAndMouth(pen, person)
    if (person.glasses) drawGlasses(pen, person.glasses)
  })
  if (age === 'old') {
    const fold = mix(skin, '#3a1030', 0.42)
    pen.line(
      'M130 199C126 206 125 212 128 217M170 199C174 206 175 212 172 217M113 178l-6 3M113 182l-5 5M187 178l6 3M187 182l5 5M132 130q18 -5 36 0M136 138q14 -4 28 0',
      fold,
      1.2,
      { opacity: 0.5 },
    )
  }
  if (person.freckles)
    pen.times(12, index =>
      pen.circle(pen.between(112, 136) + (index % 2) * 54, pen.between(184, 196), 0.9, shade, {
        opacity: 0.7,
      }),
    )
  // The beard comes after the mouth and leaves an opening for it.
  if (person.beard) drawBeard(pen, shape, hair)
  if (person.moustache) {
    pen.path(
      'M150 203C142 196 126 202 118 214C130 214 142 215 150 209C158 215 170 214 182 214C174 202 158 196 150 203Z',
      hair,
    )
  }
  drawHairInFront(pen, hairStyle, hairStyle === 'scarf' ? person.cloth : hair)
  // Only hair styles that leave the ears free show earrings.
  if (person.earrings && !isMan && !['scarf', 'long', 'bob', 'fringe', 'waves'].includes(hairStyle)) {
    for (const x of [101, 199]) {
      pen.circle(x, 193, 3, '#ffe3a0')
      pen.ellipse(x, 203, 5.4, 8, '#f2b632')
    }
  }
  if (person.flower) drawFlower(pen, 200, 134)
  if (person.headphones) {
    pen.line('M98 170C88 60 212 60 202 170', '#2c2352', 8)
    pen.line('M98 160C90 66 210 66 202 160', '#ff2e88', 2.4)
    for (const x of [96, 204]) pen.rect(x - 10, 152, 20, 42, '#5b3fd6', { rx: 9 })
    for (const x of [96, 204]) pen.rect(x - 4, 158, 8, 30, '#38e1ff', { rx: 4 })
  }
  // The hat comes last because it lies over hair, flower and headphones.
  drawHat(pen, person)
}

function drawEyes(pen: Pen, { hair, skin, isMan, age, mood }: Person) {
  const ink = mix(age === 'old' ? '#4a3f42' : hair, '#140a1e', 0.55)
  const brow = age === 'old' ? mix(hair, '#6b5f60', 0.4) : ink
  const lift = mood === 'laugh' ? -3 : 0
  pen.line(
    `M118 ${157 + lift}C124 ${151 + lift} 134 ${151 + lift} 141 ${155 + lift}M159 ${155 + lift}C166 ${151 + lift} 176 ${151 + lift} 182 ${157 + lift}`,
    brow,
    isMan ? 4 : 2.9,
  )
  if (mood === 'laugh') {
    // Laughing eyes are closed to two arcs, so no iris is picked for them.
    pen.line('M119 174C125 166 135 166 141 174M159 174C165 166 175 166 181 174', ink, 3)
    return
  }
  // Picked once, outside the loop, so that both eyes have the same colour.
  const iris = pen.pick(['#4a2c1c', '#5a3a22', '#3d5a52', '#3a5874', '#2f2218'])
  for (const x of [130, 170]) {
    pen.path(
      `M${x - 10} 172C${x - 6} 164 ${x + 6} 164 ${x + 10} 171C${x + 5} 177 ${x - 5} 177 ${x - 10} 172Z`,
      '#fffaf4',
    )
    pen.circle(x + 0.4, 170.6, 4.9, iris)
    pen.circle(x + 0.4, 170.6, 2.2, '#120a14')
    // The glint is on the same side in both eyes and not mirrored, as from a single light.
    pen.circle(x - 1.4, 168.6, 1.5, '#ffffff')
    pen.line(`M${x - 11} 172.5C${x - 6} 163.5 ${x + 6} 163.5 ${x + 10.5} 170.5`, ink, isMan ? 2.2 : 3)
    pen.line(`M${x - 7} 178C${x - 3} 180 ${x + 4} 180 ${x + 8} 177`, mix(skin, '#3a1030', 0.35), 1, {
      opacity: 0.6,
    })
    // The outer lashes point away from the nose, so the direction depends on which eye it is.
    if (!isMan && age !== 'child')
      pen.line(x < 150 ? `M${x - 10} 171l-4 -3` : `M${x + 10} 169.5l4 -3`, ink, 2)
  }
}

function drawNoseAndMouth(pen: Pen, { skin, mood, isMan, missingTooth, turn }: Person) {
  const shade = mix(skin, '#3a1030', 0.44)
  pen.place({ x: turn * 3 }, () =>
    pen.line('M152 176C149 186 145 191 147 195C149 198 154 198 157 196', shade, 1.9),
  )
  const lip = isMan ? mix(skin, '#8a2f3a', 0.4) : mix(skin, '#c42d4a', 0.62)
  if (mood === 'laugh') {
    pen.path('M130 206C142 210 158 210 170 206C168 228 132 228 130 206Z', '#5c1524')
    pen.path(
      'M132 207C143 211 157 211 168 207C167 212 166 214 164 215C155 217 145 217 136 215C134 214 133 212 132 207Z',
      '#fffdf6',
    )
    // The gap has the colour of the open mouth and is painted over the teeth, so it only shows in
    // a laugh.
    if (missingTooth) pen.rect(150, 209, 6, 7.4, '#5c1524')
    pen.ellipse(150, 221, 9, 3.6, '#e2606e')
    pen.line('M127 204.5C142 210 158 210 173 204.5', lip, 2)
    return
  }
  // A smile lifts the corners and lowers the middle: the line between the lips starts at 207.5
  // instead of 210.5, while its control points drop from 213 to 214.5.
  const rise = mood === 'smile' ? 3 : 0
  pen.path(
    `M134 ${211 - rise * 0.6}C141 208 147 207.5 150 209.5C153 207.5 159 208 166 ${211 - rise * 0.6}C160 ${220 + rise * 0.3} 140 ${220 + rise * 0.3} 134 ${211 - rise * 0.6}Z`,
    lip,
  )
  pen.line(
    `M132 ${210.5 - rise}C141 ${213 + rise * 0.5} 159 ${213 + rise * 0.5} 168 ${210.5 - rise}`,
    darken(lip, 0.45),
    1.5,
  )
  pen.line('M144 217q6 1.5 12 0', lighten(lip, 0.4), 1.2, { opacity: 0.6 })
}

export function drawBeard(pen: Pen, shape: string, colour: string) {
  pen.place({ clip: shape }, () => {
    const d =
      'M100 178C112 194 124 200 135 203C146 198 154 198 165 203C176 200 188 194 200 178V250H100ZM134 211C140 222 160 222 166 211C158 207 142 207 134 211Z'
    // The second shape in the path lies around the mouth. With the even-odd rule it stays a hole
    // whichever way it is drawn, and the lips show through.
    pen.path(d, mix(colour, '#3a2222', 0.12), { 'fill-rule': 'evenodd' })
  })
}

export function drawGlasses(pen: Pen, colour: string) {
  for (const x of [130, 170]) {
    pen.circle(x, 172, 16.5, '#ffffff', { opacity: 0.14 })
    // An arc cannot end where it starts, so the rim is made of two halves.
    pen.line(`M${x - 16.5} 172a16.5 16.5 0 1 0 33 0a16.5 16.5 0 1 0 -33 0`, colour, 3)
  }
  pen.line('M146.5 170q3.5 -3 7 0M113.5 170L103 167M186.5 170L197 167', colour, 3)
}

export function drawFlower(pen: Pen, x: number, y: number, size = 1, colour = '#ff5f7e') {
  pen.times(6, index => {
    // 1.047 is about a sixth of a full turn in radians, which spreads six petals evenly.
    const angle = index * 1.047
    pen.circle(
      x + Math.cos(angle) * 10 * size,
      y + Math.sin(angle) * 10 * size,
      8 * size,
      index % 2 ? colour : lighten(colour, 0.2),
    )
  })
  // Painted last, to cover the place where the petals meet.
  pen.circle(x, y, 5.5 * size, '#ffd75e')
}
