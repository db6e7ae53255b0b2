/** In the order in which they are handed out. Stored forms and graphs keep the names. */
export const COLOR_NAMES = [
  'VIOLET',
  'COBALT',
  'EMERALD',
  'RUST',
  'OLIVE',
  'ORANGE',
  'PINK',
  'TAN',
  'PURPLE',
  'CYAN',
] as const
/**
 * Taken from the array, so a name added there must also get shades in `FLOW_COLORS` before the
 * code compiles.
 */
export type ColorName = (typeof COLOR_NAMES)[number]
type ColorMode = 'light' | 'dark'
type Shades = Record<ColorMode, string>

const FLOW_COLORS: Record<ColorName, Shades> = {
  VIOLET: { light: 'rgba(234, 230, 255, 1)', dark: 'rgba(112, 82, 247, 1)' },
  COBALT: { light: 'rgba(226, 239, 253, 1)', dark: 'rgba(13, 113, 219, 1)' },
  EMERALD: { light: 'rgba(217, 246, 233, 1)', dark: 'rgba(19, 168, 101, 1)' },
  RUST: { light: 'rgba(255, 228, 217, 1)', dark: 'rgba(212, 86, 36, 1)' },
  OLIVE: { light: 'rgba(231, 243, 208, 1)', dark: 'rgba(107, 156, 17, 1)' },
  ORANGE: { light: 'rgba(253, 233, 206, 1)', dark: 'rgba(217, 127, 9, 1)' },
  PINK: { light: 'rgba(252, 218, 242, 1)', dark: 'rgba(222, 38, 167, 1)' },
  TAN: { light: 'rgba(238, 232, 208, 1)', dark: 'rgba(171, 139, 10, 1)' },
  PURPLE: { light: 'rgba(244, 217, 255, 1)', dark: 'rgba(179, 57, 227, 1)' },
  CYAN: { light: 'rgba(209, 255, 255, 1)', dark: 'rgba(11, 158, 158, 1)' },
}

/**
 * `colorOf` gives these for a missing or unknown name.
 */
export const DEFAULT_PORT_COLOR: Shades = {
  light: 'rgba(234, 236, 240, 1)',
  dark: 'rgba(152, 162, 179, 1)',
}

/** Names of an older palette that stored forms still carry. */
const LEGACY_COLOR_NAMES = new Map<string, ColorName>([
  ['sky', 'VIOLET'],
  ['orange', 'COBALT'],
  ['amber', 'EMERALD'],
  ['green', 'RUST'],
  ['pink', 'OLIVE'],
  ['purple', 'ORANGE'],
  ['yellow', 'PINK'],
  ['blue', 'TAN'],
  ['fuchsia', 'PURPLE'],
  ['Cyan', 'CYAN'],
])

/**
 * The cast only satisfies the parameter type of `includes`; the check is real and depends on case,
 * so 'Cyan' is no current name.
 */
const isColorName = (name?: string): name is ColorName => COLOR_NAMES.includes(name as ColorName)

/**
 * Don't change the case of a name before this call: 'PINK' stays 'PINK', while the older 'pink'
 * becomes 'OLIVE'. A name in neither palette, or none, gives 'VIOLET'.
 */
export function normalizeColorName(name = ''): ColorName {
  return isColorName(name) ? name : (LEGACY_COLOR_NAMES.get(name) ?? 'VIOLET')
}

/**
 * Older names aren't translated here: 'sky' gets the default port color, and only after
 * `normalizeColorName` the shades of 'VIOLET'.
 */
export function colorOf(name?: string, mode: ColorMode = 'light') {
  return (isColorName(name) ? FLOW_COLORS[name] : DEFAULT_PORT_COLOR)[mode] ?? DEFAULT_PORT_COLOR.light
}
