/*
 * Builds a bicycle as a flat list of solids in metres, with x pointing right, y up from the ground
 * and z across the frame. Hubs and frame joints are shared points, so tubes meet where they use
 * the same one.
 */
import { stuffOf } from '../corner/furniture'
import { block, rod, type Solid, wheel } from '../corner/solids'

type Spot = [x: number, y: number]

const WHEEL = 0.33
/**
 * Rear hub first: the destructuring below relies on this order, and the fork goes to the second.
 */
const HUBS: Spot[] = [
  [-0.51, WHEEL + 0.015],
  [0.53, WHEEL + 0.015],
]
const SPOKES = 9

/** A city bicycle that looks to the right, with a basket. */
export function buildBicycle(): Solid[] {
  const paint = stuffOf('#b23a2e', { gloss: 0.35 })
  const rubber = stuffOf('#232226')
  const steel = stuffOf('#a9adb3', { gloss: 0.5 })
  const leather = stuffOf('#6a4128', { gloss: 0.15 })
  const wicker = stuffOf('#b08a58', { grain: 'wood' })
  const [rear, front] = HUBS
  // Moving a joint moves its tubes, but literal points stay behind, such as the handlebar and the
  // basket.
  const [pedals, seat, head, crown]: Spot[] = [
    [-0.07, 0.29],
    [-0.2, 0.76],
    [0.36, 0.86],
    [0.4, 0.68],
  ]
  // Lifts side-view points into space; `z` sets the paired tubes 0.04 to either side of the
  // wheels, within the axle's 0.05.
  const tube = (from: Spot, to: Spot, thick = 0.017, z = 0) => rod([...from, z], [...to, z], thick, paint)
  return [
    ...HUBS.flatMap(([x, y]) => [
      wheel([x, y, 0], WHEEL, 0.019, rubber),
      wheel([x, y, 0], WHEEL - 0.026, 0.008, steel),
      rod([x, y, -0.05], [x, y, 0.05], 0.022, steel),
      ...Array.from({ length: SPOKES }, (_, spoke) => {
        // Dividing by the count spaces nine spokes 40° apart, without doubling the first.
        const turn = (spoke / SPOKES) * Math.PI * 2
        const end: Spot = [x + Math.cos(turn) * (WHEEL - 0.03), y + Math.sin(turn) * (WHEEL - 0.03)]
        return rod([x, y, 0], [...end, 0], 0.003, steel)
      }),
    ]),
    tube(pedals, crown, 0.02),
    tube(pedals, seat),
    tube([-0.17, 0.62], head),
    tube(crown, head, 0.022),
    ...[-0.04, 0.04].flatMap(z => [
      tube(pedals, rear, 0.01, z),
      tube(seat, rear, 0.009, z),
      tube(crown, front, 0.012, z),
    ]),
    wheel([...pedals, 0.045], 0.085, 0.01, steel),
    rod([...pedals, 0.07], [0.03, 0.16, 0.07], 0.011, steel),
    block([0.03, 0.15, 0.12], [0.045, 0.012, 0.04], rubber),
    rod([...seat, 0], [-0.235, 0.93, 0], 0.013, steel),
    block([-0.245, 0.95, 0], [0.13, 0.028, 0.075], leather, { round: 0.026 }),
    rod([...head, 0], [0.335, 1.0, 0], 0.013, steel),
    rod([0.335, 1.0, -0.27], [0.335, 1.0, 0.27], 0.011, steel),
    ...[-0.27, 0.27].map(z => rod([0.335, 1.0, z], [0.2, 0.985, z * 1.06], 0.016, leather)),
    block([0.53, 0.88, 0], [0.12, 0.1, 0.15], wicker, { round: 0.02 }),
  ]
}
