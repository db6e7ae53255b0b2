// Colours as the eye sees them (OKLCH): lightness from 0 to 1, how much colour, and which one in degrees.
type Shade = { light: number; strength: number; hue: number }

const FULL = 255

const toLinear = (part: number) => (part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4)
const fromLinear = (part: number) => (part <= 0.0031308 ? part * 12.92 : 1.055 * part ** (1 / 2.4) - 0.055)

export function readHex(color: string): number[] {
  const digits = color.slice(1)
  const pairs = digits.length < 6 ? [...digits].map(digit => digit + digit) : digits.match(/../g)
  return (pairs ?? []).slice(0, 3).map(pair => Number.parseInt(pair, 16))
}

export function writeHex(color: number[]): string {
  return `#${color.map(part => part.toString(16).padStart(2, '0')).join('')}`
}

export function toShade(color: number[]): Shade {
  const [r, g, b] = color.map(part => toLinear(part / FULL))
  const l = Math.cbrt(0.4122214708 * r + 0.5363325363 * g + 0.0514459929 * b)
  const m = Math.cbrt(0.2119034982 * r + 0.6806995451 * g + 0.1073969566 * b)
  const s = Math.cbrt(0.0883024619 * r + 0.2817188376 * g + 0.6299787005 * b)
  const x = 1.9779984951 * l - 2.428592205 * m + 0.4505937099 * s
  const y = 0.0259040371 * l + 0.7827717662 * m - 0.808675766 * s
  return {
    light: 0.2104542553 * l + 0.793617785 * m - 0.0040720468 * s,
    strength: Math.hypot(x, y),
    hue: ((Math.atan2(y, x) * 180) / Math.PI + 360) % 360,
  }
}

function toParts({ light, strength, hue }: Shade): number[] {
  const x = strength * Math.cos((hue * Math.PI) / 180)
  const y = strength * Math.sin((hue * Math.PI) / 180)
  const l = (light + 0.3963377774 * x + 0.2158037573 * y) ** 3
  const m = (light - 0.1055613458 * x - 0.0638541728 * y) ** 3
  const s = (light - 0.0894841775 * x - 1.291485548 * y) ** 3
  return [
    4.0767416621 * l - 3.3077115913 * m + 0.2309699292 * s,
    -1.2684380046 * l + 2.6097574011 * m - 0.3413193965 * s,
    -0.0041960863 * l - 0.7034186147 * m + 1.707614701 * s,
  ].map(fromLinear)
}

/** The nearest colour that a screen can show: paler if need be, but neither lighter nor another one. */
export function fromShade(shade: Shade): number[] {
  const SLACK = 0.002
  let { strength } = shade
  let parts = toParts(shade)
  while (strength > 0.001 && parts.some(part => part < -SLACK || part > 1 + SLACK)) {
    strength *= 0.97
    parts = toParts({ ...shade, strength })
  }
  return parts.map(part => Math.round(Math.min(1, Math.max(0, part)) * FULL))
}

/** How well white words can be read on a colour: 4.5 is enough for text. */
export function contrastWithWhite(color: number[]): number {
  const [r, g, b] = color.map(part => toLinear(part / FULL))
  return 1.05 / (0.2126 * r + 0.7152 * g + 0.0722 * b + 0.05)
}
