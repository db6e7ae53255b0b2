import { stuffOf } from '../corner/furniture'
import { block, drum, egg, ring, rod, type Solid, type Stuff, wheel } from '../corner/solids'

type Place = [x: number, y: number, z: number]

/** Small and friendly, about a metre tall with whatever they carry. */
export type Spirit = {
  solids: Solid[]
  /** Where its lantern shines. */
  lantern: Place
}

const INK = stuffOf('#241a22', { gloss: 0.9 })
const WHITE = stuffOf('#fff8ea')
const CHEEK = stuffOf('#f08a78')
const STRING = stuffOf('#4a3026')
const BOOT = stuffOf('#b8402e', { gloss: 0.5 })

const ball = (place: Place, radius: number, stuff: Stuff) => egg(place, [radius, radius, radius], stuff)

/** Eyes, cheeks and a smile on the front of an egg or a box. */
function buildFace(
  [x, y, z]: Place,
  size: number,
  { isAsleep = false, bend = 0.2 }: { isAsleep?: boolean; bend?: number } = {},
): Solid[] {
  /** A face is as round as what it belongs to. */
  const at = (across: number, up: number, out = 0): Place => [
    x + across * size,
    y + up * size,
    z - (across ** 2 + up ** 2) * bend * size + out,
  ]
  const arc = (from: number, wide: number, up: number, deep: number, thick: number) =>
    [0, 1, 2, 3, 4, 5].map(step => {
      const [a, b] = [step / 3 - 1, (step + 1) / 3 - 1]
      const spot = (part: number) => at(from + part * wide, up - (1 - part * part) * deep, 0.004)
      return rod(spot(a), spot(b), thick * size, INK)
    })
  const eyes = [-1, 1].flatMap(side => {
    if (isAsleep) return arc(side * 0.52, 0.2, 0.2, 0.14, 0.046)
    const [eyeX, eyeY, eyeZ] = at(side * 0.52, 0.16)
    return [
      egg([eyeX, eyeY, eyeZ], [0.125 * size, 0.165 * size, 0.07 * size], INK),
      ball([eyeX - 0.04 * size, eyeY + 0.07 * size, eyeZ + 0.056 * size], 0.042 * size, WHITE),
    ]
  })
  const cheeks = [-1, 1].map(side =>
    egg(at(side * 0.86, -0.14, bend * 0.04), [0.15 * size, 0.1 * size, 0.05 * size], CHEEK),
  )
  return [...eyes, ...cheeks, ...arc(0, 0.2, -0.08, 0.14, 0.034)]
}

/** Hangs from a string that ends at the given place. */
function buildLantern([x, y, z]: Place): Solid[] {
  return [
    rod([x, y, z], [x, y - 0.08, z], 0.005, STRING),
    drum([x, y - 0.1, z], { low: 0.036, tall: 0.022 }, STRING),
    egg([x, y - 0.17, z], [0.088, 0.076, 0.088], stuffOf('#ff9a50', { glow: 1, grain: 'paper' })),
    drum([x, y - 0.258, z], { low: 0.034, tall: 0.02 }, STRING),
    rod([x, y - 0.258, z], [x, y - 0.31, z], 0.006, BOOT),
  ]
}

const below = ([x, y, z]: Place): Place => [x, y - 0.17, z]

function buildLegs(wide: number, top: number): Solid[] {
  return [-1, 1].flatMap(side => [
    rod([side * wide, top, 0.02], [side * wide * 1.1, 0.05, 0.03], 0.034, stuffOf('#f3e2c4')),
    rod([side * wide * 1.1, 0.1, 0.03], [side * wide * 1.1, 0.05, 0.03], 0.05, BOOT),
    egg([side * wide * 1.15, 0.04, 0.075], [0.058, 0.043, 0.09], BOOT),
  ])
}

function buildFox(): Spirit {
  const coat = stuffOf('#e8823c', { grain: 'cloth' })
  const cream = stuffOf('#fff0d8', { grain: 'cloth' })
  const dark = stuffOf('#4a2a24')
  const red = stuffOf('#c8322e', { grain: 'cloth', gloss: 0.15 })
  const hand: Place = [-0.29, 0.4, 0.17]
  const canopy = 0.1
  return {
    lantern: below(hand),
    solids: [
      egg([0, 0.24, 0], [0.165, 0.22, 0.145], coat),
      egg([0, 0.23, 0.045], [0.115, 0.175, 0.12], cream),
      egg([0, 0.56, 0.02], [0.215, 0.17, 0.165], coat),
      ...[-1, 1].flatMap(side => [
        egg([side * 0.1, 0.5, 0.075], [0.105, 0.075, 0.095], cream),
        rod([side * 0.125, 0.66, 0], [side * 0.175, 0.83, -0.01], 0.066, coat, 0.014),
        rod([side * 0.128, 0.68, 0.035], [side * 0.165, 0.78, 0.02], 0.036, cream, 0.01),
        egg([side * 0.085, 0.04, 0.09], [0.062, 0.045, 0.08], dark),
      ]),
      rod([0, 0.505, 0.13], [0, 0.495, 0.225], 0.062, cream, 0.034),
      ball([0, 0.515, 0.252], 0.025, INK),
      ...[-1, 1].flatMap(side => [
        egg([side * 0.085, 0.585, 0.172], [0.024, 0.033, 0.016], INK),
        ball([side * 0.085 - 0.008, 0.599, 0.186], 0.008, WHITE),
        egg([side * 0.15, 0.525, 0.13], [0.034, 0.022, 0.03], CHEEK),
      ]),
      ring([0, 0.405, 0.01], 0.115, 0.034, red),
      rod([0.1, 0.13, -0.1], [0.3, 0.17, -0.12], 0.05, coat, 0.085),
      rod([0.3, 0.17, -0.12], [0.38, 0.33, -0.1], 0.085, coat, 0.072),
      rod([0.38, 0.33, -0.1], [0.34, 0.48, -0.08], 0.07, cream, 0.012),
      rod([-0.13, 0.34, 0.05], hand, 0.044, coat, 0.036),
      ball(hand, 0.042, dark),
      rod([0.13, 0.34, 0.05], [0.235, 0.42, 0.15], 0.044, coat, 0.036),
      ball([0.235, 0.42, 0.15], 0.042, dark),
      rod([0.245, 0.32, 0.16], [canopy, 1.17, -0.02], 0.011, STRING),
      drum([canopy, 0.93, -0.02], { low: 0.42, high: 0.05, tall: 0.2, round: 0.012 }, red),
      ball([canopy, 1.17, -0.02], 0.018, STRING),
      ...buildLantern(hand),
    ],
  }
}

function buildTeapot(): Spirit {
  const glaze = stuffOf('#3d8f96', { gloss: 0.8 })
  const cream = stuffOf('#f6e8cc', { gloss: 0.6 })
  const tip: Place = [0.5, 0.7, 0.02]
  return {
    lantern: below(tip),
    solids: [
      egg([0, 0.46, 0], [0.31, 0.26, 0.27], glaze),
      egg([0, 0.69, 0], [0.17, 0.06, 0.16], cream),
      ball([0, 0.78, 0], 0.045, stuffOf('#d9a13c', { gloss: 0.7 })),
      ring([0, 0.68, 0], 0.165, 0.018, stuffOf('#d9a13c', { gloss: 0.7 })),
      rod([0.25, 0.4, 0], [0.42, 0.52, 0.01], 0.075, glaze, 0.052),
      rod([0.42, 0.52, 0.01], tip, 0.052, glaze, 0.036),
      wheel([-0.36, 0.48, 0], 0.135, 0.032, cream),
      ...buildFace([0, 0.46, 0.272], 0.17, { bend: 0.42 }),
      ...buildLegs(0.12, 0.25),
      ...buildLantern(tip),
    ],
  }
}

function buildCarp(): Spirit {
  const scales = stuffOf('#fdf3e4', { gloss: 0.5 })
  const koi = stuffOf('#e8682c', { gloss: 0.5 })
  const cap = stuffOf('#4a6aa8', { grain: 'cloth' })
  const fin: Place = [0.34, 0.36, 0.16]
  return {
    lantern: below(fin),
    solids: [
      egg([0, 0.46, 0], [0.33, 0.235, 0.21], scales),
      egg([-0.2, 0.53, 0.03], [0.15, 0.165, 0.165], koi),
      egg([0.22, 0.45, 0], [0.125, 0.17, 0.165], koi),
      egg([0.02, 0.26, 0.06], [0.13, 0.05, 0.11], koi),
      ...[0.16, -0.11].map(up => egg([-0.42, 0.46 + up * 0.8, -0.04], [0.14, 0.09, 0.03], koi)),
      egg([-0.33, 0.47, -0.03], [0.11, 0.08, 0.06], scales),
      rod([0.24, 0.39, 0.1], fin, 0.05, koi, 0.024),
      rod([-0.2, 0.36, 0.14], [-0.27, 0.25, 0.2], 0.055, koi, 0.02),
      ...buildFace([0, 0.47, 0.214], 0.19, { isAsleep: true, bend: 0.3 }),
      ring([0.05, 0.665, 0], 0.135, 0.035, WHITE),
      rod([0.05, 0.68, 0], [0.13, 0.86, 0], 0.135, cap, 0.075),
      rod([0.13, 0.86, 0], [0.29, 0.86, 0.02], 0.075, cap, 0.036),
      rod([0.29, 0.86, 0.02], [0.36, 0.75, 0.03], 0.036, cap, 0.022),
      ball([0.37, 0.71, 0.03], 0.05, WHITE),
      ...buildLantern(fin),
    ],
  }
}

function buildMachine(): Spirit {
  const paint = stuffOf('#c23a34', { gloss: 0.5 })
  const steel = stuffOf('#e6e0d6', { gloss: 0.5 })
  const hand: Place = [0.4, 0.56, 0.14]
  const drinks = ['#3f8f6a', '#e8a33c', '#4a78b8', '#d9564a', '#8a5aa0'].map(colour =>
    stuffOf(colour, { gloss: 0.6 }),
  )
  return {
    lantern: below(hand),
    solids: [
      block([0, 0.58, 0], [0.26, 0.4, 0.17], paint, { round: 0.05 }),
      block([0, 0.79, 0.165], [0.205, 0.13, 0.012], stuffOf('#fff0c8', { glow: 1 }), { round: 0.01 }),
      ...[0, 1].flatMap(row => [
        ...drinks.map((_, index) =>
          drum(
            [(index - 2) * 0.078, 0.805 - row * 0.115, 0.185],
            { low: 0.025, tall: 0.08, round: 0.01 },
            drinks[(index * 2 + row) % drinks.length],
          ),
        ),
        block([0, 0.8 - row * 0.115, 0.185], [0.2, 0.005, 0.03], steel),
      ]),
      block([0, 0.28, 0.168], [0.13, 0.032, 0.01], INK, { round: 0.01 }),
      ...buildFace([0, 0.49, 0.172], 0.15, { bend: 0 }),
      rod([0.25, 0.5, 0.05], hand, 0.03, steel, 0.026),
      rod([-0.25, 0.5, 0.05], [-0.38, 0.62, 0.1], 0.03, steel, 0.026),
      ...[hand, [-0.38, 0.62, 0.1] as Place].map(place => ball(place, 0.04, WHITE)),
      ...buildLegs(0.13, 0.2),
      ...buildLantern(hand),
    ],
  }
}

const SPIRITS: [RegExp, () => Spirit][] = [
  [/fox/, buildFox],
  [/teapot|kettle/, buildTeapot],
  [/carp|fish|koi/, buildCarp],
  [/vending machine/, buildMachine],
]

export function buildSpirit(shape: string): Spirit | undefined {
  return SPIRITS.find(([words]) => words.test(shape))?.[1]()
}
