// Scenes of ours with a main part, by the seed of the film that shows them.
const SCENES: [RegExp, number][] = [
  [/neon/, 364],
  [/kites?\b/, 365],
  [/\bcrown|\bking\b|\bqueen\b/, 366],
  [/captain|ship/, 361],
  [/disco/, 362],
  [/polka/, 353],
  [/puppet|strings/, 352],
  [/moon|astronaut|space/, 357],
  [/forecast|weather|television/, 356],
  [/silent film|cinema|veil/, 355],
]

/** The scene that a film's words name. */
export function findClip(words: string): number | undefined {
  const wish = words.toLowerCase()
  return SCENES.find(([pattern]) => pattern.test(wish))?.[1]
}
