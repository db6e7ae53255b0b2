/*
 * Draws animal heads from the front, out of plain shapes in the space of a portrait whose middle
 * is at x 150. MORE_HEADS leads from the name of an animal to a function that takes a pen and a
 * colour; some animals have their own, others share one or borrow a head from drawAnimalHead.
 * Names without an entry give undefined, so callers have to check. Order matters within each
 * function: later shapes lie on top, so ears and crests come before the skull, and eyes and mouths
 * after it.
 */
import { type AnimalKind, drawAnimalHead } from '../../animals/animalHeads'
import { type Colour, darken, lighten } from '../../kit/colours'
import type { Pen } from '../../kit/Pen'

/**
 * The colour is a wish: raccoon, hedgehog, chipmunk, sloth and zebra leave it out and keep their
 * own, and woolly heads use it for the wool but not for the face.
 */
type DrawHead = (pen: Pen, colour: Colour) => void

const INK = '#20131f'

/**
 * The cut finish gets one flat colour, any other a gradient from lighter to darker. Either result
 * serves as a fill, so callers needn't know which it is.
 */
const skinOf = (pen: Pen, colour: Colour) =>
  pen.finish === 'cut' ? colour : pen.linear([lighten(colour, 0.26), colour, darken(colour, 0.22)], 1, 0.5)

/** Draws the right half and its mirror; from here on the middle of the face is at 0. */
function bothSides(pen: Pen, draw: () => void) {
  // A negative scale flips the half, while scaleY keeps it upright. What is drawn at x 34 lands at
  // 184 and at 116.
  for (const side of [-1, 1]) pen.place({ x: 150, scale: side, scaleY: 1 }, draw)
}

function drawEyes(pen: Pen, apart: number, y: number, size = 11) {
  // The eyes aren't mirrored with bothSides, because the light has to fall from the same side on
  // both: the large highlight sits up and to the left in each.
  for (const side of [-1, 1]) {
    const x = 150 + side * apart
    pen.ellipse(x, y, size, size * 1.16, INK)
    pen.circle(x - size * 0.32, y - size * 0.42, size * 0.36, '#ffffff')
    pen.circle(x + size * 0.3, y + size * 0.4, size * 0.18, '#ffffff', { opacity: 0.7 })
  }
}

const drawBeak = (pen: Pen, shape: string, colour: Colour, line: string) => {
  pen.path(shape, pen.linear([lighten(colour, 0.3), colour, darken(colour, 0.2)]))
  pen.line(line, darken(colour, 0.4), 3)
}

/**
 * The outline that several heads share, from y 84 to 250 and even on both sides of x 150. Features
 * of those heads are placed to fit it, so a change here moves the edge under all of them.
 */
const HEAD =
  'M150 84C206 84 226 124 222 172C218 222 190 250 150 250C110 250 82 222 78 172C74 124 94 84 150 84Z'

/**
 * The three spikes come first, so that the skull hides their lower edges: the middle one ends at y
 * 90, and the skull begins at 82.
 */
const drawDinosaur: DrawHead = (pen, colour) => {
  for (const [x, y] of [
    [116, 84],
    [150, 70],
    [184, 84],
  ] as const)
    pen.path(`M${x - 16} ${y + 20}L${x} ${y - 16}L${x + 16} ${y + 20}Z`, darken(colour, 0.3))
  pen.path(
    'M150 82C196 82 214 108 212 140C236 166 240 208 214 232C190 254 110 254 86 232C60 208 64 166 88 140C86 108 104 82 150 82Z',
    skinOf(pen, colour),
  )
  pen.path(
    'M150 212C184 212 214 206 222 196C224 232 196 250 150 250C104 250 76 232 78 196C86 206 116 212 150 212Z',
    lighten(colour, 0.4),
  )
  pen.line('M78 196Q150 228 222 196', darken(colour, 0.5), 4)
  // The first and last tooth sit 3 higher than the others, as the mouth curves up towards its
  // corners, from 212 in the middle to 196.
  pen.times(7, index => pen.path(`M${96 + index * 17} ${208 + (index % 6 ? 3 : 0)}l5 13l5 -12Z`, '#fffdf4'))
  bothSides(pen, () => {
    pen.ellipse(34, 130, 21, 23, '#fffdf2')
    // The pupil lies 4 nearer to the middle than the white around it, and the mirror does the same
    // on the other side, so both look inwards.
    pen.ellipse(30, 132, 12, 15, INK)
    pen.circle(25, 125, 5, '#ffffff')
    pen.ellipse(16, 176, 5, 7, darken(colour, 0.5))
  })
}

const drawBird: DrawHead = (pen, colour) => {
  pen.path('M140 92C132 66 146 50 158 40C156 58 172 62 168 92Z', darken(colour, 0.12))
  pen.path(HEAD, skinOf(pen, colour))
  // Pale patches go under the eyes, which land almost in their centres: 32 and 31 from the middle,
  // both at y 152.
  bothSides(pen, () => pen.ellipse(32, 152, 27, 31, lighten(colour, 0.72)))
  drawEyes(pen, 31, 152, 12)
  drawBeak(
    pen,
    'M150 156C176 160 184 182 172 198C164 208 160 224 150 234C140 224 136 208 128 198C116 182 124 160 150 156Z',
    '#f2a02c',
    'M126 196Q150 184 174 196',
  )
}

const drawDuck: DrawHead = (pen, colour) => {
  pen.path('M146 90C134 70 148 58 146 44C164 54 168 74 160 90Z', darken(colour, 0.1))
  pen.path(HEAD, skinOf(pen, colour))
  drawEyes(pen, 32, 148, 12)
  // The last path also holds two short strokes at 138 and 162, so the nostrils share colour and
  // width with the line of the bill.
  drawBeak(
    pen,
    'M150 176C190 170 214 190 212 206C208 226 180 230 150 230C120 230 92 226 88 206C86 190 110 170 150 176Z',
    '#f2892c',
    'M92 208Q150 222 208 208M138 190v4M162 190v4',
  )
}

const drawWoolly: DrawHead = (pen, colour) => {
  bothSides(pen, () => pen.ellipse(74, 160, 34, 15, '#d8b9a2', { transform: 'rotate(22 74 160)' }))
  pen.times(13, index => {
    // The curls run from 0.9 to 2.1 half turns, over the top of the head as y grows downwards.
    // Index 6 is at 1.5 and lands at 150, 86.
    const angle = Math.PI * (0.9 + (index / 12) * 1.2)
    pen.circle(
      150 + Math.cos(angle) * 62,
      152 + Math.sin(angle) * 66,
      27,
      lighten(colour, (index % 3) * 0.14),
    )
  })
  pen.path(
    'M150 108C190 108 202 136 196 172C192 220 174 248 150 248C126 248 108 220 104 172C98 136 110 108 150 108Z',
    skinOf(pen, '#e6cdb6'),
  )
  // These curls follow the face, so they hang over its upper edge at y 108 and hide where it meets
  // the wool.
  pen.times(5, index => pen.circle(114 + index * 18, 108 - (index % 2) * 8, 19, lighten(colour, 0.2)))
  drawEyes(pen, 25, 162)
  pen.path('M138 206H162L150 218Z', '#a5656a')
  pen.line('M150 218V226M134 228Q142 236 150 226Q158 236 166 228', '#8a5a55', 3.4)
}

/** Whoever looks nearly like an animal that the platform draws from the front. */
const like =
  (kind: AnimalKind): DrawHead =>
  (pen, coat) =>
    pen.place({ x: 150, y: 172, scale: 1.5 }, () => drawAnimalHead(pen, kind, { coat, eye: '#5a3a22' }))

/** Animals whose symbol shows them from the side: so they can look at us, wear hats and use their hands. */
export const MORE_HEADS: Record<string, DrawHead | undefined> = {
  elephant(pen, colour) {
    bothSides(pen, () => {
      pen.path('M52 100C110 62 156 100 150 164C146 214 104 232 62 204Z', darken(colour, 0.06))
      pen.path('M66 120C106 96 134 120 130 164C126 196 100 206 72 188Z', '#e6a9ad')
    })
    pen.path(HEAD, skinOf(pen, colour))
    // The trunk has a fill of its own and reaches far below the chin at 250. The folds come after
    // it, or it would cover them.
    pen.path(
      'M122 170C118 220 122 270 134 300C146 324 186 322 190 292C190 280 176 280 172 290C164 300 158 286 160 262C166 226 180 200 178 170Z',
      skinOf(pen, colour),
    )
    for (const y of [204, 220, 236, 252]) pen.line(`M130 ${y}q16 7 34 0`, darken(colour, 0.3), 2.6)
    bothSides(pen, () => pen.path('M34 214C46 226 54 238 50 256C36 250 28 236 28 220Z', '#fffaf0'))
    drawEyes(pen, 38, 152)
  },
  penguin(pen, colour) {
    pen.path(HEAD, skinOf(pen, colour))
    // The pale shape dips to y 136 in the middle, which leaves a peak of the head's colour between
    // the eyes.
    pen.path(
      'M150 136C166 108 212 118 208 164C206 214 184 244 150 246C116 244 94 214 92 164C88 118 134 108 150 136Z',
      '#fdfbf4',
    )
    for (const x of [104, 196]) pen.ellipse(x, 204, 14, 18, '#f7b83c', { opacity: 0.9 })
    drawEyes(pen, 30, 162)
    drawBeak(
      pen,
      'M124 186Q150 170 176 186Q166 212 150 218Q134 212 124 186Z',
      '#f2892c',
      'M126 188Q150 200 174 188',
    )
  },
  giraffe(pen, colour) {
    const patch = darken(colour, 0.42)
    bothSides(pen, () => {
      // The horns start at y 92, a little inside the skull, so that no gap shows once the head is
      // drawn over them.
      pen.line('M24 92V52', colour, 13)
      pen.circle(24, 46, 11, patch)
      pen.path('M50 112C82 88 108 98 112 112C96 134 70 138 52 132Z', colour)
    })
    pen.path(
      'M150 82C192 82 206 108 202 136C198 162 186 172 190 200C194 236 176 252 150 252C124 252 106 236 110 200C114 172 102 162 98 136C94 108 108 82 150 82Z',
      skinOf(pen, colour),
    )
    pen.path(
      'M150 192C180 190 190 204 188 220C184 244 170 250 150 250C130 250 116 244 112 220C110 204 120 190 150 192Z',
      '#f9e3bd',
    )
    pen.path(
      'M138 92l20 -2l8 16l-18 12l-16 -10ZM116 112l10 4l-2 14l-14 -2ZM184 112l-10 4l2 14l14 -2ZM144 160l14 2l2 14l-18 2Z',
      patch,
    )
    drawEyes(pen, 34, 142)
    for (const x of [138, 162]) pen.ellipse(x, 208, 4, 6, darken(colour, 0.5))
    pen.line('M132 230Q150 240 168 230', darken(colour, 0.5), 3.6)
  },
  octopus(pen, colour) {
    // Head and arms are one outline, so the gradient runs through them without a seam.
    pen.path(
      'M150 56C216 56 240 116 222 170C230 206 250 216 244 240C226 252 212 236 204 222C198 254 176 262 168 232C162 262 138 262 132 232C124 262 102 254 96 222C88 236 74 252 56 240C50 216 70 206 78 170C60 116 84 56 150 56Z',
      skinOf(pen, colour),
    )
    for (const [x, y, size] of [
      [112, 92, 11],
      [186, 84, 8],
      [200, 112, 6],
    ] as const)
      pen.circle(x, y, size, lighten(colour, 0.3), { opacity: 0.7 })
    drawEyes(pen, 34, 154, 15)
    pen.line('M132 190Q150 206 168 190', darken(colour, 0.5), 5)
  },
  raccoon(pen) {
    const coat = '#8b8f99'
    bothSides(pen, () => {
      pen.path('M32 104C42 70 62 60 78 66C86 92 76 116 62 130Z', '#4b4c58')
      pen.path('M46 104C52 84 62 78 70 82C74 96 70 108 62 118Z', '#f4efe8')
    })
    pen.path(
      'M150 86C200 86 220 120 236 180C216 200 200 238 150 250C100 238 84 200 64 180C80 120 100 86 150 86Z',
      skinOf(pen, coat),
    )
    bothSides(pen, () => {
      pen.path('M6 150C30 110 60 116 72 140L82 176C60 196 24 186 8 176Z', '#f6f2ec')
      pen.path('M8 152C26 128 56 134 72 162C76 178 54 186 34 182C20 180 10 168 8 152Z', '#2f2c38')
    })
    pen.path('M150 168C172 172 186 200 150 240C114 200 128 172 150 168Z', '#f6f2ec')
    bothSides(pen, () => {
      // Dark eyes would be lost in the dark mask, so each gets a pale ring, 10 wide against 7.4
      // for the pupil. That is why drawEyes isn't used here.
      pen.circle(34, 158, 10, '#fffdf6')
      pen.circle(33, 159, 7.4, INK)
      pen.circle(30, 155, 2.6, '#ffffff')
    })
    pen.ellipse(150, 200, 13, 9, INK)
    pen.line('M150 208V216M136 216Q143 224 150 216Q157 224 164 216', INK, 3.4)
  },
  hedgehog(pen) {
    // Odd points reach 116 from the centre and even ones 84, which makes a zigzag of 14 tips. Both
    // ends are even, and index 14 points straight up to 150, 84. The outline closes at 150, 230,
    // behind the face.
    const spines = Array.from({ length: 29 }, (_, index) => {
      const angle = Math.PI * (0.72 + (index / 28) * 1.56)
      const reach = index % 2 ? 116 : 84
      return `${(150 + Math.cos(angle) * reach).toFixed(1)} ${(168 + Math.sin(angle) * reach).toFixed(1)}`
    })
    pen.path(`M150 230L${spines.join('L')}Z`, '#6a4a3c')
    pen.path(
      'M150 112C196 108 212 142 206 178C200 222 178 248 150 250C122 248 100 222 94 178C88 142 104 108 150 112Z',
      skinOf(pen, '#efcfa6'),
    )
    for (const x of [98, 202]) pen.circle(x, 132, 17, '#d9a97c')
    drawEyes(pen, 27, 168)
    pen.ellipse(150, 204, 14, 11, INK)
    pen.circle(146, 200, 3.6, '#ffffff')
    pen.line('M134 224Q150 236 166 224', '#8a5a44', 3.6)
  },
  chipmunk(pen) {
    const coat = '#c8693a'
    bothSides(pen, () => {
      pen.path('M30 104C30 62 44 40 60 28C74 52 80 88 68 122Z', darken(coat, 0.14))
      pen.path('M42 104C42 78 50 62 58 54C66 72 68 92 62 112Z', '#f3c7a2')
    })
    pen.path(HEAD, skinOf(pen, coat))
    pen.path(
      'M150 182C176 166 214 180 212 204C202 236 180 248 150 248C120 248 98 236 88 204C86 180 124 166 150 182Z',
      '#fbe9d2',
    )
    drawEyes(pen, 33, 152, 13)
    pen.ellipse(150, 192, 9, 7, INK)
    pen.line('M150 198V206M136 206Q143 214 150 206Q157 214 164 206', '#7a4634', 3.2)
    pen.rect(143, 209, 14, 13, '#ffffff', { rx: 3 })
  },
  sloth(pen) {
    const coat = '#a58a6c'
    pen.path(HEAD, skinOf(pen, coat))
    pen.path(
      'M150 112C196 108 212 142 206 182C200 222 178 242 150 242C122 242 100 222 94 182C88 142 104 108 150 112Z',
      '#f0dcbc',
    )
    // The patches have to come before the eyes, which lie within them.
    bothSides(pen, () => pen.path('M10 150C24 134 48 138 66 172C58 188 40 180 12 174Z', '#6b4a35'))
    drawEyes(pen, 27, 160, 9)
    pen.ellipse(150, 190, 15, 11, INK)
    pen.line('M118 208Q150 232 182 208', '#6b4a35', 5)
    pen.path('M128 92Q150 74 150 96Q156 76 174 94', darken(coat, 0.14))
  },
  hippopotamus(pen, colour) {
    bothSides(pen, () => {
      pen.circle(48, 92, 18, darken(colour, 0.1))
      pen.circle(48, 94, 9, '#e8a3ac')
    })
    pen.path(
      'M150 84C196 84 212 108 208 142C232 158 240 194 226 222C208 252 92 252 74 222C60 194 68 158 92 142C88 108 104 84 150 84Z',
      skinOf(pen, colour),
    )
    pen.path('M82 200Q150 176 218 200C226 232 200 246 150 246C100 246 74 232 82 200Z', lighten(colour, 0.24))
    drawEyes(pen, 34, 128)
    bothSides(pen, () => {
      pen.ellipse(30, 178, 8, 6, darken(colour, 0.5))
      pen.rect(22, 214, 13, 17, '#fffaf0', { rx: 3 })
    })
    // Drawn after the teeth, so that the line of the mouth crosses them near the top and they seem
    // to hang from it.
    pen.line('M90 212Q150 226 210 212', darken(colour, 0.5), 4)
  },
  rhinoceros(pen, colour) {
    // Looked up when drawing, by which time the table is complete. Without the hippopotamus entry
    // the horn would be drawn alone, with no error. The horn ends at x 168, and the eye beside it
    // begins at 173.
    MORE_HEADS.hippopotamus?.(pen, colour)
    pen.path('M132 178C134 140 146 112 152 92C160 116 168 142 168 178Z', '#f6ead2')
    pen.path('M138 130C140 112 146 100 150 90C156 102 160 114 161 130Z', '#fffaf0')
  },
  zebra(pen) {
    bothSides(pen, () => {
      pen.path('M30 104C36 66 52 46 64 42C76 66 74 96 60 120Z', '#f4f0ea')
      pen.path('M42 100C46 80 54 68 60 64C66 78 64 96 58 108Z', '#3a3440')
    })
    // Used twice, as the face itself and as the clip for its markings, so the two can't drift
    // apart.
    const face =
      'M150 80C194 80 206 112 202 146C198 176 188 184 190 206C190 238 174 252 150 252C126 252 110 238 110 206C112 184 102 176 98 146C94 112 106 80 150 80Z'
    pen.path('M132 96L138 46L150 62L162 44L168 96Z', '#2c2733')
    pen.path(face, skinOf(pen, '#f7f4ee'))
    // Stripes start as far out as 62 from the middle, and the dark muzzle goes down to y 260, both
    // beyond the face; the clip trims them to its edge. Eyes and nostrils follow outside the clip.
    pen.place({ clip: face }, () => {
      bothSides(pen, () =>
        pen.line(
          'M58 104Q30 108 8 92M60 126Q38 122 16 108M62 170Q40 158 30 176M60 186Q44 178 30 190',
          '#2c2733',
          8,
        ),
      )
      pen.path('M100 212Q150 196 200 212V260H100Z', '#4a4350')
    })
    drawEyes(pen, 33, 144)
    for (const x of [136, 164]) pen.ellipse(x, 222, 4, 6, INK)
  },
  kangaroo: like('deer'),
  leopard: like('cat'),
  beaver: like('capybara'),
  otter: like('capybara'),
  seal: like('capybara'),
  badger: like('bear'),
  rat: like('mouse'),
  poodle: like('terrier'),
  't-rex': drawDinosaur,
  sauropod: drawDinosaur,
  crocodile: drawDinosaur,
  lizard: drawDinosaur,
  turtle: drawDinosaur,
  duck: drawDuck,
  goose: drawDuck,
  swan: drawDuck,
  'baby-chick': drawDuck,
  bird: drawBird,
  parrot: drawBird,
  eagle: drawBird,
  raven: drawBird,
  'black-bird': drawBird,
  dove: drawBird,
  flamingo: drawBird,
  peacock: drawBird,
  turkey: drawBird,
  ewe: drawWoolly,
  ram: drawWoolly,
  llama: drawWoolly,
}
