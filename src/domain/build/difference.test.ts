/*
 * Checks that a difference found between two states leads from either one to the other, first on a
 * small example with foreign changes in between, then on a long chain of random ones.
 */
import { expect, test } from 'vitest'
import { AFTER, applyDifference, BEFORE, type Difference, findDifference } from './difference'

/**
 * Each call makes a new at object, so nodes that are alike are still different objects and have to
 * be compared by their fields.
 */
const node = (id: string, fields: object = {}) => ({ id, at: { x: 0, y: 0 }, ...fields })

test('a step is taken back, and what somebody else has changed since stays', () => {
  const before = { nodes: [node('a'), node('b', { text: 'A hat' }), node('c')], lines: [{ id: 'ab' }] }
  const after = { nodes: [node('a'), node('c', { dash: [2, 4] })], lines: [] }
  const step = findDifference(before, after) as Difference
  expect(applyDifference(after, step, BEFORE)).toEqual(before)
  expect(applyDifference(before, step, AFTER)).toEqual(after)

  // Here b is missing and gets appended after c, then the old order a, b, c is dealt out over the
  // places of those three, while new stays first.
  const since = { nodes: [node('new'), node('a', { title: 'Mine' }), after.nodes[1]], lines: [{ id: 'ac' }] }
  expect(applyDifference(since, step, BEFORE)).toEqual({
    nodes: [node('new'), node('a', { title: 'Mine' }), node('b', { text: 'A hat' }), node('c')],
    lines: [{ id: 'ac' }, { id: 'ab' }],
  })
  // What is gone does not come back in pieces.
  const [first] = before.nodes
  // The step only knows that c gained a dash, which is not enough to make a whole c from.
  expect(applyDifference({ nodes: [first], lines: [] }, step, AFTER)).toEqual({ nodes: [first], lines: [] })
})

test('whatever happens to a list of things, all of it can be taken back and made again', () => {
  // A fixed seed gives the same changes in every run, so a failure can be repeated.
  let seed = 7
  const random = (limit: number) => {
    seed = (seed * 48_271) % 2_147_483_647
    return seed % limit
  }
  const change = (list: { id: string; n?: number; tags?: string[] }[]) => {
    const next = [...list]
    // This may be one past the end: inserting then appends, while removing and editing do nothing.
    const at = random(next.length + 1)
    const deeds = [
      () => next.splice(at, 0, { id: `${seed}` }),
      () => next.splice(at, 1),
      () => next.reverse(),
      () => at < next.length && next.splice(at, 1, { ...next[at], n: random(9), tags: [`${seed}`] }),
    ]
    // This draw moves the seed on before the deed runs, so a new id is taken from the new seed.
    deeds[random(deeds.length)]()
    return next
  }
  const states = [[{ id: 'first' }]]
  for (let at = 0; at < 300; at++) states.push(change(states[at]))
  const steps = states.slice(1).map((state, at) => findDifference(states[at], state))
  const turn = (from: typeof states, differences: typeof steps, side: 0 | 1) =>
    differences.reduce((state, step) => (step ? applyDifference(state, step, side) : state), from[0])
  // Going back starts from the last state, so the steps must be taken from the last to the first.
  expect(turn(states.toReversed(), steps.toReversed(), BEFORE)).toEqual(states[0])
  expect(turn(states, steps, AFTER)).toEqual(states.at(-1))
})
