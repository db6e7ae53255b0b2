/*
 * Finds out which animal a text names and draws it sitting, lying or as a portrait in clothes. The
 * finder settles kind, coat, eyes and sleepiness once, and the drawings take that result without
 * reading the animal from the text again. Bodies are painted before heads, so the head covers the
 * neck, and each body has its own coordinates into which the head is placed. The same text leads
 * to the same coat.
 */
import { hashText } from '../kit/chance'
import { type Colour, colourBefore, darken, lighten, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import { describePerson } from '../people/describePerson'
import { drawHat } from '../people/hats'
import { drawLantern } from '../things/lanterns'
import { type AnimalKind, drawAnimalHead } from './animalHeads'

export type Animal = { kind: AnimalKind; coat: Colour; eye: Colour; isSleepy: boolean }

/**
 * The first match wins, so order decides when a text names several animals. The Cyrillic word has
 * lookarounds because \b in JavaScript knows only Latin letters, digits and the underscore as
 * parts of a word.
 */
const KINDS: [RegExp, AnimalKind, Colour[]][] = [
  [/capybara/, 'capybara', ['#a8714a', '#96633f']],
  [/greyhound|whippet/, 'greyhound', ['#8f8d99', '#b89a80']],
  [/terrier|\bdogs?\b|puppy/, 'terrier', ['#c99a66', '#b7aca0']],
  [
    /\bcats?\b|kitten|(?<![а-я])кот(?![а-я])|ねこ|고양이/,
    'cat',
    ['#e8954a', '#8f8794', '#d9b07f', '#5b4a52'],
  ],
  [/rabbit|bunny/, 'rabbit', ['#a9a5ad', '#e8dccb']],
  [/\bfox/, 'fox', ['#e2703a']],
  [/\bdeer|bartek/, 'deer', ['#b0764c']],
  [/goat/, 'goat', ['#e6ded2', '#a79683']],
  [/frog|ribbold/, 'frog', ['#6fae52']],
  [/\bowl/, 'owl', ['#a98766', '#c9b9a5']],
  [/\bmice|mouse/, 'mouse', ['#b0aab4']],
  [/camel/, 'camel', ['#d7a668']],
  [/\bbears?\b/, 'bear', ['#b97a48', '#8a5a3c']],
]

export function findAnimal(words: string): Animal | undefined {
  const found = KINDS.find(([pattern]) => pattern.test(words))
  if (!found) return undefined
  const [pattern, kind, coats] = found
  const given = colourBefore(words, pattern)
  // Only the text before the first comma or semicolon picks the coat, so "a cat, asleep" and "a
  // cat, green eyes" share one. The remainder is used as an index, so the hash must be a whole
  // number that is not negative.
  const hash = hashText(words.split(/[,;]/)[0] ?? '')
  // A colour named in the text beats the hashed one. One dark value is swapped for its neighbour,
  // the exact text at which the cat's stripes are left out.
  return {
    kind,
    coat: given === '#2a2833' ? '#2b2833' : (given ?? (coats[hash % coats.length] as Colour)),
    eye: /green eyes/.test(words) ? '#9fd06a' : kind === 'cat' || kind === 'owl' ? '#f2b53a' : '#5a3520',
    isSleepy: /half closed|asleep|sleep/.test(words),
  }
}

/** All animals that the words name, in their order. */
export function findAnimals(words: string): Animal[] {
  // Each part between semicolons gives one animal at most: "a cat and a dog" yields only the
  // terrier, "a cat; a dog" yields both. Parts without an animal drop out.
  return words.split(';').flatMap(part => findAnimal(part) ?? [])
}

/** Sits facing us; the paws stand at (0, 0), the ears reach about 200 up. */
export function drawSitting(
  pen: Pen,
  animal: Animal,
  drawHead = () => pen.place({ y: -146, scale: 0.94 }, () => drawAnimalHead(pen, animal.kind, animal)),
) {
  const { kind, coat } = animal
  const light = lighten(coat, 0.36)
  const dark = darken(coat, 0.18)
  if (kind === 'cat' || kind === 'fox') {
    // The tail comes before the body, which hides its root. The fox's white tip is a second
    // stroke, slightly narrower than the tail.
    pen.line('M46 -14C92 -8 98 -58 74 -82', kind === 'fox' ? coat : dark, kind === 'fox' ? 24 : 14)
    if (kind === 'fox') pen.line('M80 -66C80 -74 78 -80 74 -84', '#fff3e4', 22)
  }
  const isSlim = kind === 'greyhound' || kind === 'deer' || kind === 'goat'
  // Half the width of the body at its foot; the body and haunches scale with it. The front legs
  // have fixed measures and fit both builds.
  const half = isSlim ? 38 : 56
  pen.path(
    `M0 -128C${half * 0.9} -120 ${half * 1.15} -50 ${half} -8C${half * 0.6} 4 ${-half * 0.6} 4 ${-half} -8C${-half * 1.15} -50 ${-half * 0.9} -120 0 -128Z`,
    coat,
  )
  for (const side of [-1, 1]) pen.ellipse(side * half * 0.86, -18, half * 0.42, 26, dark)
  pen.path(`M0 -104C24 -96 26 -46 14 -18H-14C-26 -46 -24 -96 0 -104Z`, light)
  for (const side of [-1, 1]) {
    pen.path(
      `M${side * 6} -70C${side * 26} -70 ${side * 28} -30 ${side * 26} -4H${side * 4}C${side * 4} -30 ${side * 2} -50 ${side * 6} -70Z`,
      coat,
    )
    pen.ellipse(side * 16, -3, 15, 8, light)
  }
  // Called without any placement: a drawHead passed in must move itself to the neck, as the
  // default does with y = -146.
  drawHead()
}

/** Curled up or stretched out, head on the paws; as wide as 200, about 90 high. */
export function drawLying(
  pen: Pen,
  animal: Animal,
  drawHead = () => drawAnimalHead(pen, animal.kind, { ...animal, isSleepy: true }),
) {
  const { kind, coat } = animal
  pen.path('M-70 0C-92 -58 -20 -96 40 -78C92 -64 104 -20 88 0Z', coat)
  pen.path('M40 0C42 -36 78 -44 92 -18C98 -6 92 0 88 0Z', darken(coat, 0.14))
  if (kind === 'cat') pen.line('M88 -10C124 -14 122 10 70 4', darken(coat, 0.1), 13)
  pen.path('M-104 0C-104 -14 -60 -16 -34 -12V0Z', lighten(coat, 0.24))
  // Unlike in drawSitting, the head is placed here, so a drawHead passed in draws around (0, 0)
  // and gets the tilt and scale for free.
  pen.place({ x: -58, y: -42, scale: 0.72, turn: -5 }, drawHead)
}

/** Head and chest in fine clothes, in the space of a person's portrait. */
export function drawAnimalPortrait(pen: Pen, animal: Animal, wish: string) {
  const { kind, coat } = animal
  const isLong = ['greyhound', 'deer', 'goat', 'camel', 'capybara'].includes(kind)
  // The first match decides: an admiral in a velvet cape wears blue, though the fur collar of the
  // cape is still added. Undefined means no clothes, and the chest shows the coat.
  const cloth = /admiral|medal/.test(wish)
    ? '#24365f'
    : /duchess|lace/.test(wish)
      ? '#6d2f52'
      : /cape|king|velvet/.test(wish)
        ? '#8e2333'
        : undefined
  pen.path(CHEST, cloth ?? coat)
  if (!cloth) pen.path('M108 250C130 300 170 300 192 250L206 420H94Z', lighten(coat, 0.34))
  if (cloth) drawFinery(pen, cloth, wish)
  pen.place({ x: 150, y: isLong ? 158 : 172, scale: isLong ? 1.42 : 1.5 }, () =>
    drawAnimalHead(pen, kind, animal),
  )
  const { hat } = describePerson('', wish)
  if (hat)
    pen.place({ x: 150 - 150 * 0.74, y: isLong ? 26 : 42, scale: 0.74 }, () =>
      drawHat(pen, { ...describePerson('', wish), hat }),
    )
  if (kind === 'deer') drawAntlers(pen, 150, 88, 1, /lantern/.test(wish))
}

const CHEST = 'M-10 420C10 330 70 300 108 240H192C230 300 290 330 310 420Z'

function drawFinery(pen: Pen, cloth: Colour, wish: string) {
  // Clipping to the chest lets the shade and fur collar run past the shoulders without showing
  // outside them. The ruff and epaulettes come after the clip because they stick out.
  pen.place({ clip: CHEST }, () => {
    pen.path('M186 270C230 300 220 360 206 420H330V240H200Z', darken(cloth, 0.5), { opacity: 0.24 })
    if (/cape|king|velvet/.test(wish)) {
      pen.path('M84 262C110 312 190 312 216 262L252 296C214 356 86 356 48 296Z', '#f7f0e2')
      pen.times(16, index =>
        pen.ellipse(66 + index * 11.4, 304 + Math.sin((index / 15) * Math.PI) * 26, 2.4, 5, '#2a2233'),
      )
    }
  })
  if (/lace|duchess|collar/.test(wish)) {
    pen.times(15, index => {
      // Fifteen folds run along the lower half of an ellipse, from right to left. Each is turned
      // by its angle less 90 degrees: fold 7 hangs upright at (150, 306), and those at the ends
      // lie flat.
      const angle = Math.PI * (index / 14)
      pen.ellipse(
        150 + Math.cos(angle) * 78,
        262 + Math.sin(angle) * 44,
        17,
        23,
        index % 2 ? '#fffaf0' : '#ece0d2',
        {
          transform: `rotate(${(angle * 180) / Math.PI - 90} ${150 + Math.cos(angle) * 78} ${262 + Math.sin(angle) * 44})`,
        },
      )
    })
    pen.ellipse(150, 262, 60, 22, '#fffaf0')
  }
  if (/admiral|medal/.test(wish)) {
    for (const side of [-1, 1]) {
      pen.ellipse(150 + side * 116, 330, 34, 13, '#f2c14b')
      pen.times(7, index => pen.line(`M${150 + side * 116 - 24 + index * 8} 338v16`, '#d99a2c', 4))
    }
    pen.line('M150 300V420', '#f2c14b', 3)
    pen.times(6, index => {
      // Three columns and two rows: medal 4 falls in column 1 of row 1, at (208, 370). The
      // ribbon's colour follows the column.
      const [x, y] = [186 + (index % 3) * 22, 336 + Math.floor(index / 3) * 34]
      pen.rect(x - 6, y - 12, 12, 14, ['#e5484d', '#3b82c4', '#3fa577'][index % 3] as string)
      pen.circle(x, y + 8, 8, '#f6cf5e')
    })
  }
}

export function drawAntlers(pen: Pen, x: number, y: number, size: number, hasLanterns: boolean) {
  const bone = '#d9bd98'
  for (const side of [-1, 1]) {
    // Mirrors and scales a point around the root between the antlers. With side -1 and size 0.5,
    // (40, -34) lands 20 to the left and 17 up.
    const at = (dx: number, dy: number) => `${x + side * dx * size} ${y + dy * size}`
    pen.line(
      `M${at(18, 0)}C${at(30, -50)} ${at(84, -40)} ${at(92, -98)}M${at(40, -34)}C${at(44, -62)} ${at(36, -74)} ${at(40, -94)}M${at(68, -50)}C${at(70, -72)} ${at(64, -84)} ${at(66, -108)}M${at(82, -64)}C${at(102, -70)} ${at(112, -76)} ${at(118, -90)}`,
      mix(bone, '#5a3a2a', 0.25),
      8 * size,
    )
    if (!hasLanterns) continue
    for (const [dx, dy, length] of [
      [42, -30, 22],
      [72, -46, 30],
      [108, -76, 24],
    ] as const) {
      // The lantern hangs its length below a point on the antler: at size 1, -30 and 22 put it 8
      // above the root. Length and radius shrink with the antlers.
      drawLantern(pen, x + side * dx * size, y + (dy + length) * size, 11 * size, '#ffbe55', length * size)
    }
  }
}
