/*
 * Pairs words for things to wear or carry with a usual colour and a drawing. Garments are built
 * from an outline in the given colour, with folds, cuffs and trimmings laid over it in lighter or
 * darker shades. As later shapes cover earlier ones, hidden parts such as the hanger or the
 * umbrella's stick come first.
 */
import { darken, lighten } from '../kit/colours'
import type { Thing } from './Thing'

const HANGER = 'M0 -176C-10 -176 -10 -190 0 -190C10 -190 12 -178 0 -170V-164M0 -166L-64 -136H64Z'

export const CLOTHES: Thing[] = [
  [
    /jacket|\bcoats?\b(?! and)/,
    '#d99a1f',
    (pen, colour) => {
      // The coat covers most of the hanger and leaves the hook above the collar. A coat followed
      // by " and" does not match, though a jacket does.
      pen.line(HANGER, '#8a5a36', 5)
      pen.path(
        'M-26 -158C-60 -148 -80 -140 -88 -110L-96 -18L-66 -14L-58 -92V0H58V-92L66 -14L96 -18L88 -110C80 -140 60 -148 26 -158L0 -130Z',
        colour,
      )
      pen.path(
        'M0 -128L-24 -158C-36 -150 -38 -136 -32 -120L-14 -112ZM0 -128L24 -158C36 -150 38 -136 32 -120L14 -112Z',
        darken(colour, 0.2),
      )
      pen.line('M0 -128V0', darken(colour, 0.4), 2.4)
      for (const y of [-98, -66, -34]) pen.circle(8, y, 4, '#5a3420')
      for (const x of [-42, 18]) pen.rect(x, -50, 24, 26, darken(colour, 0.1), { rx: 3 })
      // Faint enough to run over buttons and pockets without hiding them.
      for (let x = -52; x < 56; x += 9) pen.line(`M${x} -112V-4`, darken(colour, 0.2), 1, { opacity: 0.35 })
    },
  ],
  [
    /shirt/,
    '#bfe0ea',
    (pen, colour) => {
      pen.path(
        'M-28 -156L-92 -124L-78 -78L-54 -90V0H54V-90L78 -78L92 -124L28 -156C18 -136 -18 -136 -28 -156Z',
        colour,
      )
      // The clip repeats the shirt's outline so that lemons are cut off at its edge; the two must
      // stay alike.
      pen.place(
        {
          clip: 'M-28 -156L-92 -124L-78 -78L-54 -90V0H54V-90L78 -78L92 -124L28 -156C18 -136 -18 -136 -28 -156Z',
        },
        () => {
          for (let y = -140; y < 4; y += 28) {
            // Every other row is shifted. The remainder keeps the minus sign: y -140 gives -5 % 2
            // = -1 and a start at -102, while y -112 starts at -84.
            for (let x = -84 + ((y / 28) % 2) * 18; x < 96; x += 38) {
              pen.ellipse(x, y, 10, 7.5, '#f7cf38', { transform: `rotate(-30 ${x} ${y})` })
              pen.path(`M${x + 7} ${y - 6}q8 -7 13 0q-6 6 -13 0Z`, '#4f9a5a')
            }
          }
        },
      )
      // After the pattern, so the collar stays plain.
      pen.path('M-28 -156C-18 -136 18 -136 28 -156L14 -120L0 -134L-14 -120Z', lighten(colour, 0.5))
      pen.line('M0 -132V0', darken(colour, 0.2), 1.6)
    },
  ],
  [
    /boots?\b|shoes?\b/,
    '#8a4b2c',
    (pen, colour) => {
      // The darker boot comes first: it reaches to 26, and the nearer one, which starts at 8,
      // overlaps it.
      for (const [x, tone] of [
        [-62, darken(colour, 0.16)],
        [8, colour],
      ] as const) {
        pen.path(`M${x} -150H${x + 46}V-56C${x + 62} -44 ${x + 88} -40 ${x + 88} -10H${x}Z`, tone)
        pen.rect(x - 2, -11, 92, 11, '#2d2030', { rx: 3 })
        pen.rect(x - 3, -154, 52, 12, lighten(tone, 0.3), { rx: 4 })
        // Five laces, from -128 to -56; each ends 2 short of the shaft's edge.
        for (let y = -128; y < -50; y += 18) pen.line(`M${x + 26} ${y}l18 6`, '#f5e3c4', 3)
      }
    },
  ],
  [
    /socks?\b/,
    '#ee4266',
    (pen, colour) => {
      pen.path('M-30 -160H30V-70C30 -54 82 -48 82 -18C82 4 52 6 20 2C-16 -2 -30 -20 -30 -46Z', colour)
      for (const y of [-132, -104, -76]) pen.rect(-30, y, 60, 13, '#fff6e3')
      pen.rect(-34, -164, 68, 18, lighten(colour, 0.3), { rx: 7 })
      pen.path('M44 -36C62 -38 82 -34 82 -18C82 2 62 5 44 4Z', '#ffd23f')
      for (const x of [-10, 14]) pen.circle(x, -56, 4.5, '#241a2e')
      // One stroke holds both the smile and the curl that leaves the sock's right side.
      pen.line('M-6 -42q8 8 16 0M30 -110C64 -118 66 -146 78 -150', '#241a2e', 4)
    },
  ],
  [
    /mitten|glove/,
    '#d9382f',
    (pen, colour) => {
      pen.path('M-34 -52C-46 -110 -34 -164 2 -164C40 -164 44 -112 36 -52Z', colour)
      pen.path('M30 -80C52 -112 76 -112 76 -92C76 -72 50 -60 34 -48Z', colour)
      // The cuff starts at -54 and so covers the open lower edge of the hand at -52.
      pen.rect(-42, -54, 84, 52, lighten(colour, 0.55), { rx: 12 })
      for (let x = -34; x < 40; x += 12) pen.line(`M${x} -48V-8`, darken(colour, 0.1), 2, { opacity: 0.5 })
      pen.path('M0 -134l9 14l16 3l-11 12l2 16l-16 -7l-16 7l2 -16l-11 -12l16 -3Z', '#fff3e0')
    },
  ],
  [
    /umbrella/,
    '#f5c22f',
    (pen, colour) => {
      pen.line('M0 -150V-18C0 2 -24 2 -24 -14', '#6b4a32', 6)
      pen.path(
        'M-96 -84C-92 -140 -52 -172 0 -172C52 -172 92 -140 96 -84C84 -98 66 -98 56 -84C44 -98 14 -98 0 -84C-14 -98 -44 -98 -56 -84C-66 -98 -84 -98 -96 -84Z',
        colour,
      )
      // The inner panels share the scallops between -56 and 56 with the canopy above; change both
      // or the edges part.
      pen.path(
        'M0 -172C-30 -150 -52 -118 -56 -84C-44 -98 -14 -98 0 -84C14 -98 44 -98 56 -84C52 -118 30 -150 0 -172Z',
        lighten(colour, 0.3),
      )
      pen.line('M0 -172V-182', '#6b4a32', 6)
    },
  ],
  [
    /\bhats?\b/,
    '#efcd86',
    (pen, colour) => {
      pen.ellipse(0, -30, 98, 26, colour)
      pen.path('M-52 -36C-56 -116 56 -116 52 -36C30 -22 -30 -22 -52 -36Z', colour)
      // One unit wider than the crown on each side, so none of the crown shows beside the ribbon.
      pen.path('M-53 -54C-30 -40 30 -40 53 -54V-36C30 -22 -30 -22 -53 -36Z', '#c9433c')
      // Wider arcs also hang lower: size 72 dips 13.5 below its ends, size 94 about 17.6. The
      // pattern wants a whole word, so "that" does not bring a hat.
      for (const size of [72, 84, 94])
        pen.line(
          `M${-size} -28C${-size * 0.6} ${-28 + size * 0.25} ${size * 0.6} ${-28 + size * 0.25} ${size} -28`,
          darken(colour, 0.2),
          1.4,
          { opacity: 0.5 },
        )
    },
  ],
]
