/** Leather that no light comes through, leather that glows, and what was cut out. */
export const [OPAQUE, THIN, LIGHT] = ['#1e0a09', '#963410', '#ffd488']
