export type Season = 'winter' | 'spring' | 'summer' | 'autumn'

/** Snow on a roof or a snowman make no winter where another season was chosen. */
export function readSeason(wish: string): Season {
  const named = (['winter', 'spring', 'summer', 'autumn'] as const).find(season => wish.includes(season))
  return named ?? (/snow/.test(wish) ? 'winter' : 'summer')
}
