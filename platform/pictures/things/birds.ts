/*
 * Holds three bird drawings with the words that call for them. Each stands on y 0 and is painted
 * from the legs up, so that the body hides where the legs begin. The given colour tints the
 * plumage, while legs, beaks and eyes keep fixed tones.
 */
import { darken } from '../kit/colours'
import type { Thing } from './Thing'

/**
 * The patterns have no flag for capitals, so they need words in lower case.
 */
export const BIRDS: Thing[] = [
  [
    /heron|crane on one leg/,
    '#8fa3b5',
    (pen, colour) => {
      pen.line('M2 -70V0M2 0l14 2M2 0l-10 3', '#c98a3c', 4)
      // The second leg is bent and ends at -40, clear of the ground.
      pen.line('M0 -72L20 -48L-2 -40', '#c98a3c', 4)
      pen.path('M-66 -54C-44 -104 14 -112 34 -92C28 -60 -10 -48 -66 -54Z', colour)
      pen.path('M-74 -50C-50 -86 -10 -92 16 -84C0 -60 -40 -50 -74 -50Z', darken(colour, 0.3))
      pen.line('M26 -92C54 -106 10 -136 32 -160', '#f4f1ea', 12)
      pen.path('M24 -168C34 -178 48 -172 50 -164L94 -154L48 -154C36 -150 26 -156 24 -168Z', '#f4f1ea')
      pen.path('M48 -163L96 -153L48 -155Z', '#e8a33c')
      pen.line('M28 -170C10 -174 2 -164 -8 -158', '#2a3348', 4)
      pen.circle(42, -164, 2.6, '#241a2e')
    },
  ],
  [
    /\bgulls?\b(?!,)|mooring post/,
    '#fbfaf5',
    (pen, colour) => {
      pen.rect(-26, -72, 52, 74, '#2f6fc4', { rx: 4 })
      pen.rect(-30, -78, 60, 13, '#fbf6ea', { rx: 5 })
      // The feet end at -78, the top of the post's cap. A gull followed by a comma does not match.
      pen.line('M-6 -94V-78M8 -94V-78', '#f08a2c', 4)
      pen.path(
        'M-72 -108C-40 -104 -30 -142 6 -146C10 -176 48 -180 50 -156C50 -136 46 -96 8 -90C-24 -86 -50 -94 -72 -108Z',
        colour,
      )
      pen.path('M-78 -110C-40 -108 -20 -128 14 -126C10 -104 -30 -92 -78 -110Z', '#9fb0bd')
      pen.path('M48 -162L74 -154L48 -150Z', '#f5b52f')
      pen.circle(36, -160, 3.4, '#241a2e')
    },
  ],
  [
    /eagle|adler|sparrow|gorriones|pigeon|\bbirds?\b/,
    '#b5814f',
    (pen, colour) => {
      // The legs begin at -20, just inside the belly.
      pen.line('M-8 -20V0M12 -20V0', '#e8a33c', 4)
      pen.path(
        'M-88 -48C-50 -50 -40 -104 2 -110C4 -144 52 -146 54 -112C56 -70 40 -20 0 -18C-30 -16 -54 -30 -88 -48Z',
        colour,
      )
      pen.path('M-76 -46C-40 -50 -24 -84 18 -78C12 -48 -30 -30 -76 -46Z', darken(colour, 0.28))
      pen.path('M52 -120L80 -110L52 -102Z', '#f5b52f')
      pen.circle(36, -116, 4, '#241a2e')
    },
  ],
]
