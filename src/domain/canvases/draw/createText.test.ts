/*
 * Checks how texts are drawn and measured: spacing and direction, line ends, letters that shrink
 * to fit a box, and a text that keeps its middle. The backend is imported for its effect: it gives
 * Konva a canvas outside a browser, so it has to be loaded before the first text is made. Widths
 * depend on the fonts at hand, so sizes that follow from them are checked as bounds and not as
 * exact numbers.
 */
import 'konva/napi-backend'
import { expect, it } from 'vitest'
import { createFittingText, createText, markWords } from './createText'
import { keepMiddle } from './keepMiddle'
import { measureText } from './measureText'

it.each([
  ['Hello', { letterSpacing: 3, direction: 'ltr' }],
  ['مرحبا', { letterSpacing: 0, direction: 'rtl' }],
  ['ภาษา', { letterSpacing: 0, direction: 'ltr' }],
])('%s can be read', (text, attrs) => {
  // All three ask for a spacing of 3, and only the Latin word keeps it. Arabic and Thai letters
  // would come apart.
  expect(createText({ text, letterSpacing: 3 }).attrs).toMatchObject(attrs)
})

it('a line ends after words, also where nothing shows them', () => {
  expect(markWords('two words')).toBe('two words')
  // The mark between the words is a zero-width space: a line can end there, but nobody sees it.
  expect(markWords('ภาษาไทย').split('\u200b')).toEqual(['ภาษา', 'ไทย'])
})

it('what somebody else writes is made to fit, and own words are not', () => {
  const look = { width: 200, height: 60, fontSize: 50, text: 'More words than there is room for' }
  const text = createFittingText(look)
  expect(text.fontSize()).toBeLessThan(30)
  // The letters shrink, the box does not.
  expect(text.height()).toBe(60)
  expect(createText(look).fontSize()).toBe(50)
  const low = { ...look, height: 30 }
  // A single line may reach out of its box, so two letters of size 50 stay that large in a height
  // of 30. The longer text below takes several lines and has to shrink.
  expect(createFittingText({ ...low, text: 'Jo' }).fontSize()).toBe(50)
  expect(createFittingText({ ...low, text: 'Jo and all of his friends' }).height()).toBe(30)
  expect(createFittingText({ ...low, text: 'Jo and all of his friends' }).fontSize()).toBeLessThan(30)
})

it.each([createText, createFittingText])('a box that is as high as its lines shows them all', create => {
  for (const fontSize of [76, 33.37]) {
    const look = { fontSize, lineHeight: 1.2, text: 'one\ntwo\nthree' }
    // Rounded as stored heights are. At 33.37 three lines need 120.132 and the box has 120.13, and
    // without some tolerance the third line would be dropped.
    const height = Math.round(createText(look).height() * 100) / 100
    expect(create({ ...look, height }).textArr).toHaveLength(3)
    expect(create({ ...look, height }).fontSize()).toBe(fontSize)
  }
})

it('words that are made to fit stay whole, unless that would make them tiny', () => {
  const look = { width: 200, height: 200, fontSize: 50, text: 'For Alexandrina' }
  expect(createFittingText(look).textArr.map(({ text }) => text)).toEqual(['For', 'Alexandrina'])
  const long = createFittingText({ ...look, text: 'Donaudampfschifffahrtsgesellschaft' })
  // To stay whole, this word would need less than half of its letter size, so it is broken
  // instead.
  expect(long.textArr.length).toBeGreaterThan(1)
})

it('a text is measured as it is without a box', () => {
  const attrs = { text: 'Wide words', fontSize: 40, lineHeight: 1.2 }
  const natural = measureText({ className: 'Text', attrs })
  // One line of 40 times 1.2. The small box further down changes nothing about it.
  expect(natural.height).toBe(48)
  expect(natural.width).toBeGreaterThan(100)
  expect(measureText({ className: 'Text', attrs: { ...attrs, width: 10, height: 9 } })).toEqual(natural)
})

it('a text in the middle of the canvas stays there when it gets longer', () => {
  const size = { w: 1000, h: 1000 }
  const write = (text: string, x = 0) => ({ className: 'Text', attrs: { text, x, fontSize: 40 } })
  const middleOf = (text: ReturnType<typeof write>) => Number(text.attrs.x) + measureText(text).width / 2
  // Placed so that its middle lies at 500, half of the canvas width.
  const short = write('Hi', 500 - measureText(write('Hi')).width / 2)
  const long = keepMiddle(short, write('Hi, everybody', short.attrs.x), size) as typeof short
  expect(middleOf(long)).toBeCloseTo(500)
  // This one does not start out in the middle, so its left edge stays where it is.
  expect(keepMiddle(write('Hi', 30), write('Hi, everybody', 30), size).attrs.x).toBe(30)
})
