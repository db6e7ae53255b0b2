import type { Noun, Reading } from './reading/readPrompt'
import { findSymbol } from './symbols'

const FLOWERS = /flower|tulip|blossom|rose|hibiscus|hyacinth|lotus|bouquet/
const PICNIC: Noun = { kind: 'thing', name: 'picnic-blanket', word: 'picnic', link: 'with' }
// Who plays comes before what they play.
const isGame = ({ name }: Noun) => Number(/^(pawn|joker)$/.test(name))
const BROOM = { kind: 'thing', name: 'broom', word: 'broom' } as const

/** Words mean more beside one another: who stands in many tulips stands in a garden. */
export function settle(given: Reading): Reading {
  // "The elephant and the monkey are friends": those two.
  const isMet = given.nouns.filter(({ kind }) => kind === 'thing').length > 1
  const nouns = given.nouns.filter(({ name }) => !isMet || name !== 'friends')
  const reading = { ...given, nouns }
  const { places } = reading
  const field = nouns
    .slice(1)
    .find(
      ({ count, link, name }) => FLOWERS.test(name) && (count === 'many' || (link === 'in' && places.length)),
    )
  const others = {
    ...reading,
    nouns: nouns.filter(noun => noun !== field),
    places: [...places, 'flower garden'],
  }
  return settleAct(field ? others : { ...reading, nouns: [...nouns].sort((a, b) => isGame(a) - isGame(b)) })
}

/** What a verb means depends on whom and what it is said of. */
function settleAct(reading: Reading): Reading {
  const { act, nouns } = reading
  const has = (names: RegExp) => nouns.some(({ name }) => names.test(name))
  if (act === 'flying') {
    // Whoever flies a kite stays on the ground.
    if (has(/^kite$/)) return { ...reading, act: undefined }
    const carpet = nouns.find(({ name }) => name === 'magic-carpet')
    if (carpet) {
      const others = nouns.map(noun => (noun === carpet ? { ...noun, link: 'on' } : noun))
      return { ...reading, act: undefined, places: skyOf(reading), nouns: others }
    }
    if (has(/witch|^broom$/))
      return { ...reading, act: undefined, places: skyOf(reading), nouns: mount(nouns) }
  }
  if (act === 'picnic') return { ...reading, nouns: [...nouns, PICNIC] }
  // Who stands on a surfboard surfs.
  const board = nouns.find(({ name, link }) => name === 'surfboard' && /on|riding/.test(link ?? ''))
  if (board && !act) return { ...reading, act: 'surfing', nouns: nouns.filter(noun => noun !== board) }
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
