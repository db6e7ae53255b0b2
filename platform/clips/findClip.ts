// What a film's words name, by the seed of the film that shows it.
const WITH_SOMEBODY: [RegExp, number][] = [
  [/neon/, 364],
  [/kites?\b/, 365],
  [/\bcrown|\bking\b|\bqueen\b/, 366],
  [/captain|ship/, 361],
  [/disco|party/, 362],
  [/polka|waltz/, 353],
  [/danc/, 354],
  [/puppet|strings/, 352],
  [/moon|astronaut|space/, 357],
  [/forecast|weather|television/, 356],
  [/silent film|cinema|veil/, 355],
  [/snow|winter/, 363],
  [/wink|blink|smile/, 351],
]
const OF_PLACES: [RegExp, number][] = [
  [/star|galaxy|night sky/, 1801],
  [/capybara|hot spring/, 2701],
  [/lion/, 2401],
  [/\bcats?\b/, 2301],
  [/wok|noodle|stall|kitchen/, 3501],
  [/rain|umbrella/, 5501],
  [/harbour|boat|ferry|\bsea\b|waves/, 5301],
  [/snow|winter/, 5401],
]

/** The film that fits a prompt best; with a photo, one in which somebody can play. */
export function findClip(prompt: string, hasPhoto: boolean): number | undefined {
  const words = prompt.toLowerCase()
  const films = hasPhoto ? WITH_SOMEBODY : [...OF_PLACES, ...WITH_SOMEBODY]
  return films.find(([pattern]) => pattern.test(words))?.[1]
}
