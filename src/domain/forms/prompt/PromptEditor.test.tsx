// @vitest-environment happy-dom
import { $getRoot, $isTextNode, type LexicalEditor } from 'lexical'
import { act, createRef, useRef, useState } from 'react'
import { expect, test, vi } from 'vitest'
import { renderView } from '#/foundation/renderView.fixture'
import { PromptEditor, type PromptEditorHandle } from './PromptEditor'
import { makeInput } from './prompt.fixture'
import type { Prompt } from './promptItem'

/**
 * Shared by all the tests and not cleared between them, so they read the last call and never count
 * calls.
 */
const onChange = vi.fn<(prompt: Prompt) => void>()
const editor = createRef<PromptEditorHandle>()

/**
 * Plays the parent that feeds each change back as props. The editor then gets the text it has just
 * reported and leaves its content alone.
 */
function Editor(start: Prompt) {
  const fieldRef = useRef<HTMLDivElement>(null)
  const [prompt, setPrompt] = useState(start)
  return (
    <PromptEditor
      {...prompt}
      ref={editor}
      fieldRef={fieldRef}
      naming={{ defaultName: 'Input', idPrefix: 'vp' }}
      aria-label="Prompt"
      onChange={next => {
        onChange(next)
        setPrompt(next)
      }}
    />
  )
}

test('an input is added where the caret is, until there are ten', async () => {
  const { host } = await renderView(<Editor text={`a \${x}`} inputs={[makeInput('x', ['boat, red'])]} />)
  const labels = () => Array.from(host.querySelectorAll('[data-input]'), chip => chip.textContent)
  expect(labels()).toEqual(['boat, red'])
  // Eleven calls on top of the one input given: nine bring the count to ten, and the last two must
  // change nothing.
  for (let count = 2; count < 13; count++) await act(async () => editor.current?.addInput())
  const { text, inputs } = onChange.mock.lastCall?.[0] ?? expect.fail()
  expect(inputs.map(({ title }) => title)).toEqual([
    'Input x',
    ...Array.from({ length: 9 }, (_, index) => `Input ${index + 2}`),
  ])
  // No caret was ever set, so the first new input goes to the end of the text and the others
  // follow it without spaces.
  expect(text).toBe(`a ${inputs.map(({ id }) => `\${${id}}`).join('')}`)
  expect(labels()).toHaveLength(10)
})

test('spaces that were chosen with some words stay in the text around the input', async () => {
  const { host } = await renderView(<Editor text="a card with a cat in it" inputs={[]} />)
  // Lexical keeps its editor on the root element, which lets the test set a selection without real
  // pointer events.
  const box = host.querySelector<HTMLElement & { __lexicalEditor?: LexicalEditor }>('[role=textbox]')
  const $select = () => {
    const words = $getRoot().getFirstDescendant()
    // Selects offsets 13 to 18, the word with a space on either side.
    if ($isTextNode(words)) words.select('a card with a'.length, 'a card with a cat '.length)
  }
  // A discrete update is committed at once, so `addInput` finds the selection in place.
  box?.__lexicalEditor?.update($select, { discrete: true })
  await act(async () => editor.current?.addInput())
  const { text, inputs } = onChange.mock.lastCall?.[0] ?? expect.fail()
  expect(inputs[0].tags).toEqual(['cat'])
  expect(text).toBe(`a card with a \${${inputs[0].id}} in it`)
})

test('a prompt that is too long already loses nothing', async () => {
  // Makes 10,500 characters, none of them special in the pattern below.
  const text = 'long '.repeat(2100)
  const { host } = await renderView(<Editor text={text} inputs={[makeInput('x', ['boat'])]} />)
  expect(host.querySelector('[role=textbox]')?.textContent).toBe(text)
  await act(async () => editor.current?.addInput())
  // Only the start is compared, because the token of the new input follows the text.
  expect(onChange.mock.lastCall?.[0].text).toMatch(new RegExp(`^${text}`))
})
