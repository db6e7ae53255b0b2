/*
 * Paints whole people from a few path strings. A pose picks four limb lines, and the same strings
 * tell where the shoes and hands go, so a limb and its end cannot drift apart. Everything is laid
 * down from back to front: legs, shoes, left arm, neck, torso, clothes, right arm, head. A player
 * in mid-air gets the body from drawLeap and shares only the placing of the head.
 */
import { type Colour, darken, lighten, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Person } from './describePerson'
import { drawLeap } from './drawLeap'
import { drawHead } from './faces'
import { drawPattern } from './outfits'

export type Pose = 'stand' | 'jump' | 'walk' | 'dance' | 'play'

/** The head of a player who is known from afar. */
const STAR_HEAD = 0.68
/** So much of the neck shows between such a head and the collar. */
const NECK = 11

// The limbs as lines from the hip and the shoulder: left leg, right leg, left arm, right arm.
const LIMBS: Record<Pose, [string, string, string, string]> = {
  stand: [
    'M-13 -118L-16 -8',
    'M13 -118L16 -8',
    'M-32 -186C-42 -160 -44 -138 -40 -112',
    'M32 -186C42 -160 44 -138 40 -112',
  ],
  walk: [
    'M-10 -118L-30 -64L-44 -10',
    'M10 -118L26 -64L30 -8',
    'M-32 -186C-50 -164 -44 -140 -26 -126',
    'M32 -186C48 -162 52 -142 58 -122',
  ],
  jump: [
    'M-12 -118L-52 -92L-84 -52',
    'M12 -118L52 -100L40 -44',
    'M-32 -186C-62 -200 -76 -222 -84 -244',
    'M32 -186C62 -176 82 -190 98 -206',
  ],
  play: [
    'M-13 -118L-18 -8',
    'M13 -118L18 -8',
    'M-32 -186C-56 -162 -44 -134 -16 -130',
    'M32 -186C58 -166 56 -142 32 -152',
  ],
  dance: [
    'M-12 -118L-30 -62L-64 -12',
    'M12 -118L44 -76L34 -10',
    'M-32 -186C-58 -206 -52 -236 -34 -252',
    'M32 -186C66 -178 80 -160 98 -172',
  ],
}

/** Head to toe: the feet stand at (0, 0), the hair ends about 280 above. */
export function drawFigure(pen: Pen, person: Person, pose: Pose = 'stand') {
  const { cloth, outfit, skin } = person
  const [leftLeg, rightLeg, leftArm, rightArm] = LIMBS[pose]
  const isDress = outfit === 'dress' || outfit === 'cape'
  const trousers = outfit === 'suit' ? darken(cloth, 0.12) : mix('#34405f', cloth, 0.12)
  const sleeve = darken(cloth, 0.12)
  // A leg's last point follows its last L: 'M-10 -118L-30 -64L-44 -10' gives -44 and -10. A leg
  // that ended in a curve could not be read this way.
  const ankles = [leftLeg, rightLeg].map(limb => (limb.split('L').at(-1) ?? '0 0').split(' ').map(Number))
  limb(pen, leftLeg, isDress ? skin : trousers, isDress ? 13 : 22)
  limb(pen, rightLeg, isDress ? skin : darken(trousers, 0.14), isDress ? 13 : 22)
  // Both shoes point to the right, and the sole lies 10 below the ankle: for an ankle at y -8 it
  // ends at 2, about on the ground.
  for (const [x = 0, y = 0] of ankles)
    pen.path(
      `M${x - 10} ${y - 3}H${x + 9}C${x + 18} ${y + 1} ${x + 22} ${y + 5} ${x + 22} ${y + 10}H${x - 11}Z`,
      '#fbf3e6',
    )
  limb(pen, leftArm, sleeve, 17)
  drawHand(pen, leftArm, skin)
  const torso = isDress
    ? 'M-34 -196C-16 -206 16 -206 34 -196C32 -160 26 -148 28 -136C44 -100 56 -70 60 -40C20 -28 -20 -28 -60 -40C-56 -70 -44 -100 -28 -136C-26 -148 -32 -160 -34 -196Z'
    : 'M-35 -196C-16 -206 16 -206 35 -196C40 -170 32 -140 33 -104C16 -98 -16 -98 -33 -104C-32 -140 -40 -170 -35 -196Z'
  pen.rect(-8, -216, 16, 22, mix(skin, '#3a1030', 0.24), { rx: 6 })
  pen.path(torso, cloth)
  // The clip keeps pattern and shade inside the torso, so neither has to follow its outline.
  pen.place({ clip: torso }, () => {
    pen.place({ x: -60, y: -210, scale: 0.4 }, () => drawPattern(pen, person, 0, 460))
    pen.path('M10 -210H70V-20H22C26 -90 4 -140 10 -210Z', darken(cloth, 0.5), { opacity: 0.18 })
  })
  if (outfit === 'suit' || outfit === 'coat') {
    pen.path('M-12 -202L0 -150L12 -202Z', '#fffaf0')
    if (outfit === 'suit') pen.path('M-3 -192H3L4 -160L0 -152L-4 -160Z', '#b5303a')
    pen.line('M0 -150V-100', darken(cloth, 0.35), 1.6)
  }
  // Comes after the torso, so this arm lies in front of the body while the left one is partly
  // hidden by it.
  limb(pen, rightArm, lighten(cloth, 0.06), 17)
  drawHand(pen, rightArm, skin)
  placeHead(pen, person.age === 'child' ? 0.38 : 0.325, () => drawHead(pen, person))
}

/** A player in mid-air. */
export function drawStar(pen: Pen, person: Person) {
  drawLeap(pen, person)
  placeHead(pen, STAR_HEAD, () => drawHead(pen, person), NECK)
}

function placeHead(pen: Pen, size: number, draw: () => void, lift = 0) {
  // Puts the point (150, 238) of the head's own drawing, the chin, at x 0 and y -206 - lift. Size
  // 0.325 gives x -48.75 and y -283.35, so a larger head grows upward from the collar.
  pen.place({ x: -150 * size, y: -206 - lift - 238 * size, scale: size }, draw)
}

function limb(pen: Pen, d: string, colour: Colour, width: number) {
  pen.line(d, colour, width)
}

function drawHand(pen: Pen, arm: string, skin: Colour) {
  // The last two numbers of the arm are its end: '-44 -138 -40 -112' puts the hand at (-40, -112).
  const [x = 0, y = 0] = arm.split(/[ LC]/).slice(-2).map(Number)
  pen.circle(x, y, 8, skin)
}
