import { createRandom, pickFrom } from '../kit/chance'
import type { Sketch } from '../Sketch'

const NAMED: [RegExp, string][] = [
  [/child drawing|crayon/, 'crayon'],
  [/pencil sketch/, 'pencil'],
  [/felt|wool\b|knitted/, 'felt'],
  [/paper (fox|lantern|flags|crane)|cut paper/, 'paper'],
  [/oil (portrait|strokes)/, 'oil'],
  [/neon/, 'neon'],
  [/watercolou?r/, 'watercolour'],
  [/restored family/, 'restored'],
  [/scratched|faded grey/, 'worn'],
  [/photograph/, 'photo'],
]
// What people take photos of. Whoever wears armour or a wizard's hat was painted.
const EVERYDAY =
  /\b(man|woman|girl of nine|teenager|terrier|cat on|cat upside|cat asleep|greyhound standing|whippet|rabbit|living room|attic|kitchen|village street|canal|jacket|shirt|musicians|football team|winter coats|aunt|cloth|armchair)\b/
const PAINTED = [
  'paint',
  'paint',
  'render',
  'paper',
  'gouache',
  'watercolour',
  'marker',
  'pastel',
  'dots',
  'clay',
  'oil',
  'line',
]
// "Universal" styles leave the manner to whoever draws.
const UNIVERSAL = ['paint', 'paint', 'render', 'render', 'paper', 'gouache']

// Wide pictures head a page: they must be clear from afar.
const WIDE_RATIO = 1.6

/** The medium of the style; without a style one that suits the words. */
export function chooseMedium({
  medium,
  prompt,
  seed,
  width,
  height,
}: Pick<Sketch, 'medium' | 'prompt' | 'seed' | 'width' | 'height'>): string {
  const random = createRandom(seed * 13 + 5)
  const words = prompt.toLowerCase()
  if (medium === 'photo' && /restored/.test(words)) return 'restored'
  if (medium && medium !== 'paint') return medium
  if (medium) return /map|poster/.test(words) ? 'paint' : pickFrom(UNIVERSAL, random)
  const named = NAMED.find(([pattern]) => pattern.test(words))?.[1]
  return (
    named ??
    (EVERYDAY.test(words) ? 'photo' : pickFrom(width / height >= WIDE_RATIO ? UNIVERSAL : PAINTED, random))
  )
}
