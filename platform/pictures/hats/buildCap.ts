/*
 * Builds a peaked cap from lathed cloth, band and cord, a bent sheet for the peak and a ball as
 * its badge. All of them take their size from the same ring, so they fit each other on any head.
 */
import { lathe, type Ring, type Step } from '../surfaces/lathe'
import { CUTS, type Spot, type Surface } from '../surfaces/Surface'
import { felt, lightOf, ribbon } from '../surfaces/weaves'
import { placeBall } from './buildCrown'
import type { Headwear } from './Headwear'

const GOLD: Surface['stuff'] = { colour: lightOf('#d29a36'), gloss: 0.9, polish: 16 }
const PATENT: Surface['stuff'] = { colour: lightOf('#15161d'), gloss: 0.9, polish: 40 }
/** How far the peak reaches to each side, how far forwards, and how far it falls. */
const PEAK = { half: 1.12, out: 46, fall: 26 }

/** White cloth over a dark band, with a peak: whoever wears it says when the ship leaves. */
export function buildCap(ring: Ring): Headwear {
  // The front stands up.
  const rise = (spot: Spot) => {
    // Where depth equals the ring's, a spot at 62 is lifted by 42 * 0.34, about 14; at the back
    // the sign turns and it sinks by as much.
    spot[1] += Math.max(0, spot[1] - 20) * 0.34 * (spot[2] / ring.deep)
  }
  const cloth: Step[] = [
    [0, 0, 66],
    [0.6, 0, 67],
    [1.08, 0, 62],
    [1.25, 0, 50],
    [1.14, 0, 34],
    [1.01, 1, 27],
  ]
  const band: Step[] = [
    [1.01, 1, 29],
    [1.01, 2, 15],
    [1, 1, 0],
  ]
  const cord: Step[] = [
    [1.01, 1, 9],
    [1.01, 5, 6],
    [1.01, 1, 3],
  ]
  const front = { part: 1.07, up: 36, size: 10 }
  return {
    surfaces: [
      { at: lathe(ring, cloth, rise).at, cuts: CUTS, stuff: felt('#f2efe6') },
      { at: lathe(ring, band).at, cuts: [10, 160], stuff: ribbon('#1c2747') },
      { at: lathe(ring, cord).at, cuts: [8, 160], stuff: GOLD },
      { at: bendPeak(ring), cuts: [30, 90], stuff: PATENT },
      placeBall(ring, 0, front, GOLD),
    ],
    reach: ring.deep + PEAK.out + 30,
    tilt: 7,
    seen: 8,
  }
}

function bendPeak({ wide, deep }: Ring): Surface['at'] {
  return (u, v, spot) => {
    const angle = (v - 0.5) * 2 * PEAK.half
    // The cosine tapers the peak to nothing at both ends, while its middle reaches the full 46 and
    // falls to -24. `v` has to stay within 0 and 1, or the power gets a negative base and gives
    // NaN.
    const out = u * PEAK.out * Math.cos((angle / PEAK.half) * (Math.PI / 2)) ** 0.7
    spot[0] = Math.sin(angle) * (wide + out)
    spot[1] = 2 - (out / PEAK.out) ** 1.2 * PEAK.fall - Math.abs(angle) * 3
    spot[2] = Math.cos(angle) * (deep + out)
    spot[3] = out
    spot[4] = angle * wide
  }
}
