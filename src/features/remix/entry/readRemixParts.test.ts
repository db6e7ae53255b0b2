// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { readRemixParts } from './readRemixParts'

const prompt = { id: 'd', type: 'description', text: 'a boat' }
const film = { id: 'v', type: 'videoGen', prompt: 'it rains' }
const picture = { id: 'c', type: 'cnet', isLock: true, imgData: 'c.jpg' }
const group = { id: 'g', type: 'groupPhoto', imgData: 'g.jpg' }
/**
 * This one is not locked, so it is no picture to change: in the first row it neither enters the
 * list nor keeps words from being found.
 */
const open = { id: 'o', type: 'cnet', isLock: false, imgData: 'o.jpg' }
const meta = { id: '', type: 'meta' }

// The third row has no words although `film` has some, because a locked picture stands beside it.
test.each<[object[], string | undefined, string[]]>([
  [[prompt, film, open], 'a boat', []],
  [[film], 'it rains', []],
  [[film, picture], undefined, ['c']],
  [[picture, group, prompt, meta], 'a boat', ['g', 'c']],
])('%j: "%s" and the pictures %j can be changed', (form, words, ids) => {
  const parts = readRemixParts(JSON.stringify(form))
  expect([parts.prompt?.text, parts.pictures.map(({ id }) => id)]).toEqual([words, ids])
})
