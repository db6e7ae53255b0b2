// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { createInput } from './createInput'
import { makeInput } from './prompt.fixture'
import { reconcileInputs } from './reconcileInputs'

/**
 * The ids are the positions in `names`, so `${1}` means the second name.
 */
const titles = (text: string, ...names: string[]) => {
  const known = names.map((title, index) => makeInput(String(index), ['tag'], { title }))
  return reconcileInputs(text, known, 'Input').map(({ id, title }) => `${id} ${title}`)
}

test('a prompt has the inputs that it names, numbered where nobody gave them a name', () => {
  expect(titles(`\${1}`, 'Input 1', 'Input 2')).toEqual(['1 Input 1'])
  // "Input 3b" stays because more than digits follows the name. "Input 1" is named third and
  // becomes "Input 3".
  expect(titles(`\${1} \${2} \${0}`, 'Input 1', 'Colour', 'Input 3b')).toEqual([
    '1 Colour',
    '2 Input 3b',
    '0 Input 3',
  ])
  // A copied chip is the same input.
  expect(titles(`\${0} and \${0}`, 'Input 1')).toEqual(['0 Input 1'])
})

test('a new input begins with the words that it stands for, in a colour of its own', () => {
  // The given words replace only the first default option, so the second still ends in 2.
  const naming = { defaultName: 'Input', idPrefix: 'vp' } as const
  const first = createInput([], naming, { words: 'a, b', inputType: 3 })
  expect(first).toMatchObject({
    id: expect.stringMatching(/^vp_\d+$/),
    title: 'Input 1',
    value: 'a, b',
    color: 'VIOLET',
  })
  expect(first.tags).toEqual(['a, b', expect.stringMatching(/ 2$/)])
  // The number comes from the count of inputs already there, and the colour is one that they
  // haven't taken.
  expect(createInput([first], naming)).toMatchObject({ title: 'Input 2', tags: ['Input'], color: 'COBALT' })
})
