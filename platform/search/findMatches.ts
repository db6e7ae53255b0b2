import { compareWords, isTypoOf, isUnspaced, simplify, splitWords } from './words'

/** What a thing can be found by; a hit in its name counts most. */
export type Searchable = { name: string; people?: string; tags?: string; text?: string }

type Prepared = { source: string; fields: { weight: number; text: string; words: string[] }[] }

const WEIGHTS: Record<keyof Searchable, number> = { name: 4, people: 3, tags: 2, text: 1 }
const TYPO = 0.4
/** Compared with the best find, so much of the question must be answered. */
const NEAR_BEST = 0.7
const LEAST = 0.3

/** Texts are read once, as long as they stay the same. */
const prepared = new WeakMap<object, Prepared>()

function prepare(item: object, searchable: Searchable): Prepared {
  const source = JSON.stringify(searchable)
  const known = prepared.get(item)
  if (known?.source === source) return known
  const fields = Object.entries(searchable).map(([field, value]) => {
    const text = simplify(value ?? '')
    return { weight: WEIGHTS[field as keyof Searchable], text, words: splitWords(text) }
  })
  const fresh = { source, fields }
  prepared.set(item, fresh)
  return fresh
}

export type Found<Item> = { item: Item; score: number }

/** What answers any of several questions. */
export function findAny<Item extends object>(
  queries: string[],
  items: Item[],
  describe: (item: Item) => Searchable,
): Found<Item>[] {
  const best = new Map<Item, number>()
  for (const { item, score } of queries.flatMap(query => findMatches(query, items, describe)))
    best.set(item, Math.max(score, best.get(item) ?? 0))
  return [...best].map(([item, score]) => ({ item, score })).sort((a, b) => b.score - a.score)
}

/**
 * The items that answer a question, the best first. Rare words decide: "a hat for my grandmother" is about hats and
 * grandmothers. A typo is forgiven where the word as it was typed finds nothing.
 */
export function findMatches<Item extends object>(
  query: string,
  items: Item[],
  describe: (item: Item) => Searchable,
): Found<Item>[] {
  const typed = splitWords(simplify(query))
  if (!typed.length || !items.length) return []
  const texts = items.map(item => prepare(item, describe(item)))
  const hits = typed.map(word => {
    const exact = texts.map(text => rate(text, word, compareWords))
    if (exact.some(({ match }) => match > 0) || isUnspaced(word)) return exact
    return texts.map(text => rate(text, word, (a, b) => (isTypoOf(a, b) ? TYPO : 0)))
  })
  const counts = hits.map(ofWord => ofWord.filter(({ match }) => match > 0).length)
  if (!counts.some(Boolean)) return []
  const rarity = counts.map(count => Math.log(1 + items.length / Math.max(1, count)))
  const whole = rarity.reduce((sum, weight) => sum + weight, 0)
  const found = items.map((item, index) => {
    const sum = (value: (hit: Hit) => number) =>
      hits.reduce((total, ofWord, word) => total + value(ofWord[index]) * rarity[word], 0) / whole
    return { item, share: sum(({ match }) => (match > 0 ? 1 : 0)), score: sum(({ worth }) => worth) }
  })
  const best = Math.max(...found.map(({ share }) => share))
  return found
    .filter(({ share }) => share >= Math.max(LEAST, best * NEAR_BEST))
    .sort((a, b) => b.score - a.score)
}

type Hit = { match: number; worth: number }

function rate({ fields }: Prepared, typed: string, compare: (typed: string, word: string) => number): Hit {
  let match = 0
  let worth = 0
  for (const { weight, text, words } of fields) {
    let best = isUnspaced(typed) ? (text.includes(typed) ? 1 : 0) : 0
    for (const word of words) {
      if (best === 1) break
      best = Math.max(best, compare(typed, word))
    }
    match = Math.max(match, best)
    worth = Math.max(worth, best * weight)
  }
  return { match, worth }
}
