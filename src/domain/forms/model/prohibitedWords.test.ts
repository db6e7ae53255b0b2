// @vitest-environment happy-dom
import { describe, expect, it } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { createFormItem } from './createFormItem'
import { checkProhibited, hasProhibitedWord } from './prohibitedWords'

i18n.init('en-US', english)

describe('hasProhibitedWord', () => {
  // Matching is by whole words after lowercasing. A hyphen or a full stop ends a word, while
  // letters, digits and the underscore continue it, so "denuded" and "nude_1" pass. A non-breaking
  // space counts as a plain one, but a phrase matches with exactly one space, so the doubled space
  // passes.
  it.each([
    ['a NUDE.', true],
    ['nude', true],
    ['a neo-nazi flag', true],
    ['white\u00a0power', true],
    ['white  power', false],
    ['a denuded hill', false],
    ['nudé', false],
    ['nude_1', false],
    ['a forbidden door, built to fail', false],
  ])('%s: %s', (text, isProhibited) => {
    expect(hasProhibitedWord(text)).toBe(isProhibited)
  })
})

describe('checkProhibited', () => {
  // The text is prohibited on purpose: with inputs present only their answers are checked, so a
  // true result for "red" can come only from the creator's text.
  const answers = (...userValues: string[]) => ({
    ...createFormItem('description'),
    text: 'a nude boat',
    inputs: userValues.map((userValue, id) => ({ id: `${id}`, userValue })) as never[],
  })
  const prompt = { ...createFormItem('videoGen'), prompt: 'a massacre' }

  it.each([
    ['the answers count, not the text around them', false, [], [answers('red')], false],
    ['one answer is enough', false, [], [answers('red', 'nude')], true],
    ['a form without a description passes', false, [prompt], [prompt], false],
    ['the video prompt counts beside a description', false, [], [answers('red'), prompt], true],
    ["the creator's text counts while building", true, [answers()], [answers('red')], true],
  ])('%s', (_, isBuilding, buildItems, runItems, isProhibited) => {
    expect(checkProhibited(isBuilding, buildItems, runItems)).toBe(isProhibited)
  })
})
