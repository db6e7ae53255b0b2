/*
 * Draws hair in two passes, one to go behind the face and one to go over it. Both look up the same
 * style in SHAPES and then add what a single outline cannot show, such as tails, plaits or loose
 * curls. The coordinates are those of the head, with x 150 as its middle, so a shape moved here no
 * longer fits the face.
 */
import { type Colour, darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'

/**
 * SHAPES needs an entry for each name in this list, so a new style does not compile until it has
 * one.
 */
export type HairStyle =
  | 'bob'
  | 'long'
  | 'waves'
  | 'bun'
  | 'afro'
  | 'curls'
  | 'scarf'
  | 'pixie'
  | 'fringe'
  | 'braid'
  | 'pigtails'
  | 'short'
  | 'side'
  | 'mop'
  | 'crop'
  | 'bald'

/**
 * Either half can be absent: curls have no back because drawCurls paints it, and bald has no
 * front.
 */
type Shapes = { back?: string; front?: string }

// Drawn around a face from (104, 92) to (196, 238).
const SHAPES: Record<HairStyle, Shapes> = {
  bob: {
    back: 'M84 246C66 118 96 66 152 66C210 66 234 122 216 246C210 264 188 262 186 246L184 150H116L114 246C112 262 90 264 84 246Z',
    front:
      'M101 168C92 112 122 88 152 88C190 88 208 116 199 168C194 140 182 126 168 120C146 134 116 138 101 168Z',
  },
  long: {
    back: 'M78 330C50 300 78 250 74 200C68 116 100 62 152 62C208 62 236 116 228 196C224 250 254 296 224 332C206 346 190 320 188 296L186 150H114L112 296C108 326 94 344 78 330Z',
    front:
      'M101 172C90 110 118 84 150 84C188 84 210 112 200 172C196 142 178 118 146 108C136 134 114 144 101 172Z',
  },
  waves: {
    back: 'M88 312C54 306 70 272 66 250C62 228 82 216 76 190C66 118 100 60 154 62C212 64 238 118 226 186C220 214 242 228 236 252C230 276 246 304 212 314C192 318 186 300 188 280L186 150H114L112 280C112 302 108 316 88 312Z',
    front:
      'M99 176C86 112 114 82 152 82C194 82 214 114 201 176C200 146 186 122 172 112C160 130 122 128 99 176Z',
  },
  bun: {
    back: 'M150 18C178 18 192 38 190 58C188 76 172 84 150 84C128 84 112 76 110 58C108 38 122 18 150 18ZM98 180C84 110 108 74 150 74C192 74 216 110 202 180C200 190 190 190 188 178H112C110 190 100 190 98 180Z',
    front:
      'M101 168C94 116 118 90 150 90C182 90 206 116 199 168C196 136 178 120 150 117C122 120 104 136 101 168Z',
  },
  afro: {
    back: 'M150 34C174 22 200 32 210 50C236 56 248 84 240 106C256 130 246 164 224 174C216 196 196 202 182 192H118C104 202 84 196 76 174C54 164 44 130 60 106C52 84 64 56 90 50C100 32 126 22 150 34Z',
    front:
      'M101 166C96 126 112 104 150 102C188 104 204 126 199 166C194 142 182 130 150 128C118 130 106 142 101 166Z',
  },
  curls: {
    front:
      'M100 160C92 112 118 90 150 90C184 90 208 112 200 160C194 138 184 130 172 132C164 118 148 132 136 122C122 136 108 132 100 160Z',
  },
  scarf: {
    back: 'M84 300C62 250 76 214 80 170C84 102 108 68 150 68C192 68 216 102 220 170C224 214 238 250 216 300C190 330 110 330 84 300Z',
    front:
      'M150 68C104 68 84 108 86 170C86 220 104 262 150 268C196 262 214 220 214 170C216 108 196 68 150 68ZM150 106C180 106 194 128 194 162C194 204 174 234 150 234C126 234 106 204 106 162C106 128 120 106 150 106Z',
  },
  pixie: {
    back: 'M98 196C76 112 104 68 154 68C206 68 226 112 202 196C198 204 190 200 188 188H112C110 200 102 204 98 196Z',
    front:
      'M100 178C88 112 112 78 154 78C200 78 212 118 200 178C196 156 194 138 186 124C160 140 124 134 112 122C106 136 104 154 100 178Z',
  },
  fringe: {
    back: 'M82 258C64 130 92 66 150 66C208 66 236 130 218 258C212 272 188 270 186 254V150H114V254C112 270 88 272 82 258Z',
    front:
      'M100 172C90 108 116 82 150 82C184 82 210 108 200 172C198 158 196 148 192 140C166 148 134 148 108 140C104 148 102 158 100 172Z',
  },
  braid: {
    back: 'M92 214C70 118 100 64 150 64C200 64 230 118 208 214C200 222 190 210 188 190H112C110 210 100 222 92 214Z',
    front:
      'M101 170C90 112 116 84 152 84C190 84 210 112 199 170C194 138 176 116 138 108C130 130 112 142 101 170Z',
  },
  pigtails: {
    back: 'M96 196C72 116 102 66 150 66C198 66 228 116 204 196C200 204 190 200 188 188H112C110 200 100 204 96 196Z',
    front:
      'M100 168C90 108 118 82 150 82C182 82 210 108 200 168C196 140 184 124 152 108C118 124 104 140 100 168Z',
  },
  short: {
    back: 'M99 172C84 100 112 72 156 72C200 72 216 106 201 172C199 180 192 178 191 166H109C108 178 101 180 99 172Z',
    front:
      'M101 166C90 108 124 80 160 84C200 88 208 122 199 166C197 146 192 134 186 128C160 132 128 130 114 118C108 134 104 148 101 166Z',
  },
  side: {
    back: 'M100 172C86 108 106 74 150 72C196 70 214 106 200 172C198 180 192 176 191 166H109C108 176 102 180 100 172Z',
    front:
      'M101 164C92 116 112 80 152 78C196 74 210 112 199 164C196 146 194 136 188 126C168 124 142 118 128 102C122 122 108 134 101 164Z',
  },
  mop: {
    back: 'M96 182C74 112 104 60 154 60C206 60 228 112 204 182C200 192 192 186 190 172H110C108 186 100 192 96 182Z',
    front:
      'M99 170C86 106 108 74 144 72C150 64 176 66 186 80C206 88 212 130 201 170C200 152 196 140 189 130C180 140 166 142 154 132C144 142 126 142 118 130C108 140 102 152 99 170Z',
  },
  crop: {
    back: 'M98 170C84 100 112 70 150 70C188 70 216 100 202 170C199 178 192 176 191 164H109C108 176 101 178 98 170Z',
    front:
      'M101 164C90 106 118 76 150 76C182 76 210 106 199 164C197 146 194 134 188 124C166 114 134 114 112 124C106 134 103 146 101 164Z',
  },
  bald: {
    back: 'M98 194C86 176 90 152 104 142H196C210 152 214 176 202 194C194 200 190 190 188 180H112C110 190 106 200 98 194Z',
  },
}

/** Hair shines in a band, not as a ball. */
function shine(pen: Pen, colour: Colour): string {
  // The round finish gets a gradient whose second stop of four is the brightest; any other finish
  // gets the plain colour. Both can be passed on as a fill, so callers need not tell them apart.
  return pen.finish === 'round'
    ? pen.linear([lighten(colour, 0.08), lighten(colour, 0.2), colour, darken(colour, 0.2)], 0.3, 1)
    : colour
}

/**
 * For the four styles that hang beside the neck, a dark panel at the end fills the gap that their
 * outline leaves below y 150. It reaches 286 with shoulders and only 232 without, which is above
 * the chin at 238, so the panel does not stick out under a lone head.
 */
export function drawHairBehind(pen: Pen, style: HairStyle, colour: Colour, hasShoulders: boolean) {
  const { back } = SHAPES[style]
  if (style === 'curls') drawCurls(pen, colour)
  if (style === 'pigtails') {
    // Both tails come from one outline mirrored around x 150: the factor 96 gives 54 on the left
    // and 246 on the right. The back hair is painted after them and covers their inner ends.
    for (const side of [-1, 1]) {
      pen.path(
        `M${150 + side * 44} 176C${150 + side * 92} 166 ${150 + side * 96} 230 ${150 + side * 72} 258C${150 + side * 50} 246 ${150 + side * 46} 210 ${150 + side * 44} 176Z`,
        colour,
      )
      pen.circle(150 + side * 52, 184, 6, '#ff7f6e')
    }
  }
  // A scarf is cloth, so it stays flat where hair would shine.
  if (back) pen.path(back, style === 'scarf' ? colour : shine(pen, colour))
  // Hair beside the neck lies in the shadow of the head.
  if (['bob', 'long', 'waves', 'fringe'].includes(style))
    pen.path(`M112 150H188V${hasShoulders ? 286 : 232}H112Z`, darken(colour, 0.4))
}

export function drawHairInFront(pen: Pen, style: HairStyle, colour: Colour) {
  const { front } = SHAPES[style]
  const light = lighten(colour, 0.16)
  // Even-odd filling makes the scarf's second outline a hole for the face, whichever way round it
  // is drawn. The other styles have a single outline and are not affected.
  if (front) pen.path(front, style === 'scarf' ? light : shine(pen, colour), { 'fill-rule': 'evenodd' })
  if (style === 'scarf') {
    pen.path(
      'M92 226C112 262 188 262 208 226C226 250 232 290 214 312C180 336 120 336 86 312C68 290 74 250 92 226Z',
      light,
    )
    pen.line(
      'M94 232C116 268 186 268 210 234M84 262C116 300 190 298 222 262M88 292C124 318 182 318 216 288',
      darken(colour, 0.2),
      2.2,
    )
    // Leaves before the strands below, which would otherwise be drawn across the cloth.
    return
  }
  if (style === 'braid') {
    // Six links run down and slightly outward from (204, 212) to (214, 297), while their half
    // width shrinks from 13 to 8. Each is turned about its own middle by 24 degrees, one way and
    // then the other, which gives the plait. The tie sits about where a seventh link would be.
    pen.times(6, index =>
      pen.ellipse(204 + index * 2, 212 + index * 17, 13 - index, 12, index % 2 ? colour : light, {
        transform: `rotate(${index % 2 ? 24 : -24} ${204 + index * 2} ${212 + index * 17})`,
      }),
    )
    pen.circle(216, 312, 5, '#e2574c')
  }
  if (style === 'curls') {
    pen.withoutLight(() =>
      pen.times(10, index => {
        // Ten curls form an arch along the hairline, from x 102 to 197.4. The sine is 0 at both
        // ends, which stay at y 112, and lifts the middle by nearly 25.
        const [x, y] = [102 + index * 10.6, 112 - Math.sin((index / 9) * Math.PI) * 25]
        pen.circle(x, y, 12, index % 2 ? colour : lighten(colour, 0.07))
        pen.line(`M${x - 5} ${y}a5 5 0 1 1 7 5`, lighten(colour, 0.2), 1.5, { opacity: 0.7 })
      }),
    )
    // These curls have bright rings of their own, so the straight strands are left out.
    return
  }
  // Bald has no front for strands to lie on, and afro goes without them too. A braid does get
  // them, since its branch does not return.
  if (!front || style === 'afro') return
  // A few strands catch the light.
  const strand = lighten(colour, 0.34)
  pen.line(
    'M124 100C138 88 162 86 180 98M116 112C130 96 150 92 164 94M134 92C150 84 170 86 188 104',
    strand,
    1.8,
    { opacity: 0.4 },
  )
}

/** A cloud of curls down to the shoulders. */
function drawCurls(pen: Pen, colour: Colour) {
  // A dark mass goes first, so that gaps between the curls show shaded hair and not the
  // background.
  pen.path(
    'M150 44C196 40 232 66 236 108C254 132 252 164 240 184C250 212 232 238 208 240C196 240 190 224 188 204H112C110 224 104 240 92 240C68 238 50 212 60 184C48 164 46 132 64 108C68 66 104 40 150 44Z',
    darken(colour, 0.16),
  )
  pen.withoutLight(() => {
    pen.times(46, index => {
      const share = index / 45
      // Runs from 0.66 to 2.34 times pi. As y points down, that leads from the lower left over the
      // crown to the lower right and leaves the bottom open, where the neck is.
      const angle = Math.PI * (0.66 + share * 1.68)
      // The remainder goes through 0, 2, 4, 1, 3, so neighbours lie at 62, 76, 90, 69 and 83 and
      // do not form a plain ring. Index 0 lands near (118, 207). Since the index alone decides,
      // the cloud has the same shape each time.
      const reach = 62 + ((index * 7) % 5) * 7
      const [x, y] = [150 + Math.cos(angle) * reach * 1.08, 146 + Math.sin(angle) * reach * 1.12]
      // Sizes repeat after four curls, distances after five and the lighter tint after three. The
      // mixture would recur only after 60, which is more than the 46 drawn.
      const size = 12 + ((index * 5) % 4) * 1.6
      pen.circle(x, y, size, index % 3 ? colour : lighten(colour, 0.07))
      pen.line(
        `M${x - size * 0.5} ${y - size * 0.1}a${size * 0.5} ${size * 0.5} 0 1 1 ${size * 0.7} ${size * 0.5}`,
        lighten(colour, 0.2),
        1.6,
        { opacity: 0.7 },
      )
    })
  })
}
