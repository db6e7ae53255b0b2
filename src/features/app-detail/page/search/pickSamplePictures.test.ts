/*
 * Checks which places the creator's pictures take, that one name gives the same pictures each
 * time, and that several names don't all share one.
 */
import { expect, test } from 'vitest'
import { pickSamplePictures } from './pickSamplePictures'

/**
 * Reduces an address to its file name; entries such as "a" don't match and stay as they are.
 */
const names = (pictures: string[]) => pictures.map(url => /([\w-]+)\.webp/.exec(url)?.[1] ?? url)

test('an app keeps its pictures, and its creator has the first word', () => {
  expect(names(pickSamplePictures(''))).toEqual(['wide-1', 'first-2', 'wide-2', 'second-2', 'wide-3'])
  expect(pickSamplePictures('Harbour in')).toEqual(pickSamplePictures('Harbour in'))
  expect(names(pickSamplePictures('', ['a', 'b', 'c']))).toEqual(['c', 'first-2', 'b', 'second-2', 'a'])
  const all = ['Felt Toy', 'Fog Forest', 'Tiny House', 'Star Chart', 'Owl'].map(
    name => pickSamplePictures(name)[1],
  )
  expect(new Set(all).size).toBeGreaterThan(1)
})
