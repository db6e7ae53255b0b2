/*
 * Puts hats on a head, in the head's own coordinates with x 150 as the middle. drawHatBehind
 * belongs before the head and drawHat after the hair, so that a broad brim seems to pass all the
 * way round. Within a hat the order of the shapes matters, because later ones hide the joints of
 * earlier ones. A star, used on the wizard's hat, and a heart can also be drawn alone.
 */
import { darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Person } from './describePerson'

/** The part of a hat that lies behind the head. */
export function drawHatBehind(pen: Pen, { hat }: Person) {
  // The far half of a brim is about as wide as the near half in DRAW: here -18 to 318 beside -16
  // to 316. If one changes, the other has to follow.
  if (hat === 'sun') pen.ellipse(150, 118, 168, 40, darken('#e9c27a', 0.14))
  if (hat === 'wide') pen.ellipse(150, 114, 150, 30, '#1d1a28')
}

export function drawHat(pen: Pen, { hat, cloth }: Person) {
  // No hat means nothing to look up. Past this line the table has a painter for every value that
  // the type allows.
  if (!hat) return
  DRAW[hat](pen, cloth)
}

const DRAW: Record<NonNullable<Person['hat']>, (pen: Pen, cloth: string) => void> = {
  beret(pen, cloth) {
    // Soft felt: pulled over the hair, it falls to one side.
    const felt =
      'M92 114C80 94 100 74 142 68C188 62 232 74 237 97C239 112 222 119 208 115C176 124 124 124 92 114Z'
    // The stalk goes first, so the felt covers its foot.
    pen.line('M156 69q1 -6 4 -8', darken(cloth, 0.3), 3.6)
    pen.path(felt, pen.linear([lighten(cloth, 0.1), cloth, darken(cloth, 0.34)], 0.4, 1))
    // Both shades reach beyond the beret and are trimmed by the clip. The band at the rim is drawn
    // outside it and keeps its full width.
    pen.place({ clip: felt }, () => {
      pen.path('M80 128C104 94 170 80 250 100V140H80Z', darken(cloth, 0.5), { opacity: 0.18 })
      pen.path('M200 128C208 112 224 102 250 100V140Z', darken(cloth, 0.6), { opacity: 0.3 })
    })
    pen.line('M92 113C124 123 176 123 208 114', darken(cloth, 0.5), 6)
  },
  sun(pen) {
    const straw = '#efcd86'
    pen.path('M96 112C92 40 208 40 204 112Z', straw)
    pen.path('M95 100C120 112 180 112 205 100L206 116C180 128 120 128 94 116Z', '#d8443f')
    // Comes after the ribbon and covers its lower edge, so the crown seems to rise out of the
    // brim.
    pen.path(
      'M-16 118C30 96 80 108 96 112C130 124 170 124 204 112C220 108 270 96 316 118C290 150 210 142 150 140C90 142 10 150 -16 118Z',
      straw,
    )
    pen.line('M10 118C60 138 240 138 290 118M40 112C80 130 220 130 260 112', darken(straw, 0.2), 1.5, {
      opacity: 0.6,
    })
  },
  wide(pen) {
    pen.path('M98 112C96 36 204 36 202 112Z', '#262233')
    pen.path('M97 98C120 110 180 110 203 98V114C180 124 120 124 97 114Z', '#c9a24b')
    pen.path(
      'M0 112C40 98 84 108 98 112C130 122 170 122 202 112C216 108 260 98 300 112C270 144 200 136 150 135C100 136 30 144 0 112Z',
      '#1d1a28',
    )
  },
  fountain(pen) {
    pen.ellipse(150, 108, 74, 14, '#dfe6ea')
    pen.path('M98 104H202L190 72H110Z', '#c4d0d8')
    pen.ellipse(150, 72, 40, 8, '#8fd3ee')
    pen.path('M144 72V44H156V72Z', '#c4d0d8')
    pen.ellipse(150, 44, 20, 5, '#8fd3ee')
    for (const side of [-1, 1]) {
      // The outer jets fall 34 to each side into the middle basin, the inner ones 17 into the
      // upper one. Both must stay below the half widths of those basins, 40 and 20.
      pen.line(
        `M150 40C${150 + side * 10} 8 ${150 + side * 30} 14 ${150 + side * 34} 66M150 40C${150 + side * 4} 18 ${150 + side * 14} 18 ${150 + side * 17} 42`,
        '#bdeafc',
        3.4,
      )
    }
    pen.times(12, () => pen.circle(pen.between(104, 196), pen.between(6, 62), pen.between(1, 2.6), '#e6faff'))
  },
  letters(pen) {
    pen.ellipse(150, 108, 72, 12, '#4b3aa8')
    pen.times(20, index => {
      // A heap that narrows upward: letter 0 lies at (104, 100), and the spread to each side
      // shrinks from 46 to about 20 for letter 19, at y 31.6. Later letters lie over earlier ones.
      const [x, y] = [150 + (((index * 37) % 92) - 46) * (1 - index / 34), 100 - index * 3.6]
      const turn = ((index * 53) % 70) - 35
      pen.place({ x, y, turn }, () => {
        pen.rect(-17, -11, 34, 22, index % 5 === 2 ? '#ffd98a' : '#fffaf0', { rx: 2 })
        pen.line('M-17 -11L0 3L17 -11', '#b9aecb', 1.3)
        if (index % 3 === 0) pen.circle(12, -7, 4, '#ff5454')
      })
    })
  },
  flat(pen) {
    pen.path('M92 118C82 66 128 54 164 60C206 66 220 92 206 116C180 104 120 104 92 118Z', '#6f665c')
    pen.path('M88 120C104 106 150 104 182 112C156 116 126 122 100 132C90 132 84 128 88 120Z', '#4f483f')
  },
  captain(pen) {
    pen.path('M90 92C76 62 112 46 150 46C188 46 224 62 210 92Z', '#f6f3ea')
    pen.path('M96 92H204V112H96Z', '#1d2a4d')
    pen.path('M94 112C120 104 180 104 206 112C190 128 110 128 94 112Z', '#141a30')
    pen.line('M98 110C120 104 180 104 202 110', '#f2c14b', 2.4)
    pen.circle(150, 90, 11, '#f2c14b')
    pen.path('M150 82V98M143 93C146 99 154 99 157 93', '#1d2a4d', {
      stroke: '#1d2a4d',
      'stroke-width': 2,
      fill: 'none',
    })
  },
  crown(pen) {
    pen.path('M104 104L96 48L124 74L150 38L176 74L204 48L196 104Z', '#f4c243')
    pen.path('M104 104L102 92H198L196 104Z', '#d9962a')
    // Each of these jewels sits 2 above one of the crown's tall tips, such as (150, 38), and so
    // covers its sharp corner.
    for (const [x, y, jewel] of [
      [96, 46, '#e5484d'],
      [150, 36, '#4aa8ff'],
      [204, 46, '#e5484d'],
    ] as const)
      pen.circle(x, y, 6, jewel)
    for (const x of [124, 150, 176]) pen.circle(x, 88, 4, x === 150 ? '#3fc79a' : '#fff3cf')
  },
  bobble(pen, cloth) {
    // The ball ends at y 48 and the cap rises to 47.5, so they only just touch. Moving either one
    // apart from the other opens a gap.
    pen.circle(150, 28, 20, '#f4ecdf')
    pen.path('M96 106C92 28 208 28 204 106Z', cloth)
    pen.path(
      'M92 88H208Q216 88 216 96V106Q216 114 208 114H92Q84 114 84 106V96Q84 88 92 88Z',
      lighten(cloth, 0.1),
    )
  },
  wizard(pen, cloth) {
    const felt = darken(cloth, 0.2)
    pen.path('M98 108C110 60 128 20 178 -18C172 20 190 70 202 108Z', felt)
    // Painted over the open foot of the cone, which ends at y 108, so that its straight edge does
    // not show.
    pen.path('M70 112C100 96 200 96 230 112C204 134 96 134 70 112Z', lighten(felt, 0.1))
    for (const [x, y, size] of [
      [142, 76, 6],
      [166, 46, 4.5],
      [160, 88, 4],
    ] as const)
      drawStar(pen, x, y, size, '#ffd66b')
  },
}

export function drawStar(pen: Pen, x: number, y: number, size: number, colour: string, points = 5) {
  const d = Array.from({ length: points * 2 }, (_, index) => {
    // Starts straight up and goes round in steps of 36 degrees for five points, with a long and a
    // short reach in turn. For (142, 76) and size 6 the first corner is '142.0 70.0', and the
    // inner corners lie 2.76 from the middle.
    const angle = (index / points) * Math.PI - Math.PI / 2
    const reach = index % 2 ? size * 0.46 : size
    return `${(x + Math.cos(angle) * reach).toFixed(1)} ${(y + Math.sin(angle) * reach).toFixed(1)}`
  })
  pen.path(`M${d.join('L')}Z`, colour)
}

export function drawHeart(pen: Pen, x: number, y: number, size: number, colour = '#f2344e') {
  // The outline is made for size 10, so at size 20 it doubles and its tip lies 18 below y.
  pen.place({ x, y, scale: size / 10 }, () => {
    pen.path('M0 9C-14 -1 -7 -11 0 -4C7 -11 14 -1 0 9Z', colour)
    pen.ellipse(-4, -4, 2.2, 1.6, '#ffffff', { opacity: 0.7 })
  })
}
