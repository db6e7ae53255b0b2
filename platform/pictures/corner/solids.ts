/** What a solid is made of: its colour (red, green and blue, 0 to 1, as light counts them) and how that varies. */
export type Stuff = {
  colour: [number, number, number]
  grain?: 'cloth' | 'wood' | 'leaf' | 'paper' | 'rug' | 'snow'
  /** Lamps shine by themselves. */
  glow?: number
  /** How much of the light it throws back as from a polished surface. */
  gloss?: number
}

/** How far a place is from the surface; less than 0 inside. All lengths are metres, y goes up, z to the viewer. */
type Measure = (x: number, y: number, z: number) => number

export type Solid = { measure: Measure; stuff: Stuff; middle: [number, number, number]; reach: number }

type Place = [x: number, y: number, z: number]

/** A box with round edges, leaning back by `lean`. Cushions bulge in the middle. */
export function block(
  [x, y, z]: Place,
  [wide, tall, deep]: Place,
  stuff: Stuff,
  { round = 0.01, lean = 0, turn = 0, bulge = 0 } = {},
): Solid {
  const [cos, sin, cosTurn, sinTurn] = [Math.cos(lean), Math.sin(lean), Math.cos(turn), Math.sin(turn)]
  const [innerX, innerY, innerZ] = [wide - round, tall - round, deep - round]
  return {
    stuff,
    middle: [x, y, z],
    reach: Math.hypot(wide, tall, deep) + bulge,
    measure: (atX, atY, atZ) => {
      const fromX = atX - x
      const fromZ = atZ - z
      const a = fromX * cosTurn - fromZ * sinTurn
      const across = fromX * sinTurn + fromZ * cosTurn
      const b = (atY - y) * cos - across * sin
      const c = (atY - y) * sin + across * cos
      const outX = Math.abs(a) - innerX
      const outY = Math.abs(b) - innerY
      const outZ = Math.abs(c) - innerZ
      const farX = Math.max(0, outX)
      const farY = Math.max(0, outY)
      const farZ = Math.max(0, outZ)
      const distance =
        Math.sqrt(farX * farX + farY * farY + farZ * farZ) + Math.min(0, Math.max(outX, outY, outZ)) - round
      if (!bulge) return distance
      const swell = (value: number, half: number) => Math.max(0, 1 - (value / half) ** 2)
      const share = deep < tall ? swell(a, wide) * swell(b, tall) : swell(a, wide) * swell(c, deep)
      return (distance - bulge * share) * 0.85
    },
  }
}

/** Round on all sides, as wide, tall and deep as it should be. */
export function egg([x, y, z]: Place, [wide, tall, deep]: Place, stuff: Stuff): Solid {
  return {
    stuff,
    middle: [x, y, z],
    reach: Math.max(wide, tall, deep),
    measure: (atX, atY, atZ) => {
      const [a, b, c] = [(atX - x) / wide, (atY - y) / tall, (atZ - z) / deep]
      const size = Math.sqrt(a * a + b * b + c * c)
      const slope = Math.sqrt((a / wide) ** 2 + (b / tall) ** 2 + (c / deep) ** 2)
      return slope ? (size * (size - 1)) / slope : -Math.min(wide, tall, deep)
    },
  }
}

/** A round bar from one place to another, thinner towards its end. */
export function rod(
  [x, y, z]: Place,
  [toX, toY, toZ]: Place,
  radius: number,
  stuff: Stuff,
  end = radius,
): Solid {
  const [wayX, wayY, wayZ] = [toX - x, toY - y, toZ - z]
  const square = wayX * wayX + wayY * wayY + wayZ * wayZ
  return {
    stuff,
    middle: [x + wayX / 2, y + wayY / 2, z + wayZ / 2],
    reach: Math.sqrt(square) / 2 + radius,
    measure: (atX, atY, atZ) => {
      const fromX = atX - x
      const fromY = atY - y
      const fromZ = atZ - z
      const along = Math.min(1, Math.max(0, (fromX * wayX + fromY * wayY + fromZ * wayZ) / square))
      const a = fromX - wayX * along
      const b = fromY - wayY * along
      const c = fromZ - wayZ * along
      return Math.sqrt(a * a + b * b + c * c) - radius - (end - radius) * along
    },
  }
}

/** Upright and round, such as pots, lampshades and rugs: from the lower radius to the upper one. */
export function drum(
  [x, y, z]: Place,
  { low, high = low, tall, round = 0.004 }: { low: number; high?: number; tall: number; round?: number },
  stuff: Stuff,
): Solid {
  const slope = 1 / Math.hypot(1, (high - low) / tall)
  return {
    stuff,
    middle: [x, y + tall / 2, z],
    reach: Math.hypot(Math.max(low, high), tall / 2),
    measure: (atX, atY, atZ) => {
      const up = (atY - y) / tall
      const radius = low + (high - low) * Math.min(1, Math.max(0, up))
      const fromX = atX - x
      const fromZ = atZ - z
      const aside = (Math.sqrt(fromX * fromX + fromZ * fromZ) - radius) * slope + round
      const above = Math.abs(atY - y - tall / 2) - tall / 2 + round
      const farAside = Math.max(0, aside)
      const farAbove = Math.max(0, above)
      return (
        Math.sqrt(farAside * farAside + farAbove * farAbove) + Math.min(0, Math.max(aside, above)) - round
      )
    },
  }
}

/** A ring that lies flat, such as the rim of a basket. */
export function ring([x, y, z]: Place, radius: number, thick: number, stuff: Stuff): Solid {
  return {
    stuff,
    middle: [x, y, z],
    reach: radius + thick,
    measure: (atX, atY, atZ) =>
      Math.sqrt((Math.sqrt((atX - x) ** 2 + (atZ - z) ** 2) - radius) ** 2 + (atY - y) ** 2) - thick,
  }
}

/** A ring that stands, seen as a whole from the front. */
export function wheel([x, y, z]: Place, radius: number, thick: number, stuff: Stuff): Solid {
  return {
    stuff,
    middle: [x, y, z],
    reach: radius + thick,
    measure: (atX, atY, atZ) =>
      Math.sqrt((Math.sqrt((atX - x) ** 2 + (atY - y) ** 2) - radius) ** 2 + (atZ - z) ** 2) - thick,
  }
}

/** A leaf that grows from a place: to the side of `turn`, rising by `rise`, bent down towards its tip. */
export function leaf([x, y, z]: Place, length: number, turn: number, rise: number, stuff: Stuff): Solid {
  const [cosTurn, sinTurn, cos, sin] = [Math.cos(turn), Math.sin(turn), Math.cos(rise), Math.sin(rise)]
  const half = length / 2
  const middle: Place = [x + sinTurn * cos * half, y + sin * half, z + cosTurn * cos * half]
  return {
    stuff,
    middle,
    reach: length * 0.62,
    measure: (atX, atY, atZ) => {
      const fromX = atX - x
      const fromY = atY - y
      const fromZ = atZ - z
      const side = fromX * cosTurn - fromZ * sinTurn
      const out = fromX * sinTurn + fromZ * cosTurn
      const along = out * cos + fromY * sin - half
      const part = along / half
      const above = fromY * cos - out * sin + part * part * length * 0.14 - Math.abs(side) * 0.3
      const width = length * 0.24 * (1 - 0.25 * Math.min(1, part))
      const a = side / width
      const b = above / 0.007
      const size = Math.sqrt(a * a + b * b + part * part)
      const [slopeA, slopeB, slopeC] = [a / width, b / 0.007, part / half]
      const slope = Math.sqrt(slopeA * slopeA + slopeB * slopeB + slopeC * slopeC) || 1
      return ((size * (size - 1)) / slope) * 0.7
    },
  }
}
