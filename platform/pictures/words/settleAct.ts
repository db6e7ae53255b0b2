import type { Noun, Reading } from './reading/readPrompt'
import { findSymbol } from './symbols'

const BROOM = { kind: 'thing', name: 'broom', word: 'broom' } as const

/** What a verb means depends on whom and what it is said of. */
export function settleAct(reading: Reading): Reading {
  const { act, nouns } = reading
  const has = (names: RegExp) => nouns.some(({ name }) => names.test(name))
  if (act === 'flying') {
    // Whoever flies a kite stays on the ground.
    if (has(/^kite$/)) return { ...reading, act: undefined }
    if (has(/witch|^broom$/))
      return { ...reading, act: undefined, places: skyOf(reading), nouns: mount(nouns) }
  }
  if (act !== 'making' && act !== 'cooking') return reading
  // One makes a cake in another way than a snowman.
  if (has(/sandcastle|snowman|^house$|castle/)) return { ...reading, act: 'building' }
  const isMeal = nouns.some(({ name }) => findSymbol(name)?.category.startsWith('Food'))
  return { ...reading, act: isMeal ? 'cooking' : act }
}

const skyOf = ({ places }: Reading) => (places.length ? places : ['clouds'])

/** The first of them sits on the broom. */
function mount([first, ...others]: Noun[]): Noun[] {
  const broom = others.find(({ name }) => name === 'broom') ?? BROOM
  return [...(first ? [first] : []), { ...broom, link: 'riding' }, ...others.filter(other => other !== broom)]
}
