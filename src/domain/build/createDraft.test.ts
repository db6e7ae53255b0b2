// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { createFormItem } from '#/domain/forms/model/createFormItem'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../translations/en-US.json'
import { createDraft } from './createDraft'
import type { DraftKind, OpenApp } from './Draft'

i18n.init('en-US', english)

/** A drawing of shapes, and the inputs that follow from those that are open. */
interface Drawing {
  shapes: { id: string; x: number; isOpen?: boolean }[]
  inputs: string[]
}

/**
 * Each change passes through settle, which works out inputs again from the open shapes, so the
 * inputs a change returns have no effect. It also builds a new object each time, so only a
 * comparison of the data can tell that nothing has changed.
 */
const kind: DraftKind<Drawing> = {
  type: 'node',
  read: ({ node }) => JSON.parse(node ?? ''),
  write: ({ content }) => ({ node: JSON.stringify(content) }),
  resultShape: () => ({ width: 1, height: 1 }),
  toRunForm: ({ inputs }) => inputs.map(id => ({ ...createFormItem('cnet', `Picture ${id}`), id })),
  // Only the number of inputs counts: moving a shape asks for no test, removing an open one does.
  needsTest: (earlier, present) => earlier.inputs.length !== present.inputs.length,
  settle: ({ shapes }) => ({ shapes, inputs: shapes.flatMap(({ id, isOpen }) => (isOpen ? id : [])) }),
}

/**
 * The content an app is opened with is not settled, so inputs has to name the open shape b by
 * hand.
 */
const open = () =>
  createDraft(kind, {
    app: { id: '1' } as OpenApp,
    content: {
      shapes: [
        { id: 'a', x: 0 },
        { id: 'b', x: 0, isOpen: true },
      ],
      inputs: ['b'],
    },
    needTest: false,
  })

const move =
  (id: string, x: number) =>
  ({ shapes, inputs }: Drawing): Drawing => ({
    shapes: shapes.map(shape => (shape.id === id ? { ...shape, x } : shape)),
    inputs,
  })
/**
 * The inputs may still name the removed shape here; settle drops it.
 */
const remove =
  (id: string) =>
  ({ shapes, inputs }: Drawing): Drawing => ({ shapes: shapes.filter(shape => shape.id !== id), inputs })

test('a gesture is one step, and is saved once', () => {
  const draft = open()
  const { content: before } = draft.getState()
  // The first live change notes the content with x at 0 as the beginning, and the other four leave
  // that note alone.
  for (let x = 1; x <= 5; x++) draft.change(move('a', x), 'live', 'canvas')
  expect(draft.getState()).toMatchObject({ edits: 0, content: { shapes: [{ x: 5 }, {}] } })
  // The content is handed back as it is, just to end the gesture: the step runs from x 0 to x 5.
  draft.change(content => content, 'step', 'canvas')
  expect(draft.getState()).toMatchObject({ edits: 1, needTest: false })
  draft.undo('canvas')
  expect(draft.getState()).toMatchObject({ edits: 2, content: before })
  // The one step is already undone, so this does nothing: edits stays at 2, and the redo makes it
  // 3.
  draft.undo('canvas')
  draft.redo('canvas')
  expect(draft.getState()).toMatchObject({ edits: 3, content: { shapes: [{ x: 5 }, {}] } })

  // From 5 to 9 and back to 5 leaves no difference between beginning and end, so no edit is
  // counted.
  draft.change(move('a', 9), 'live')
  draft.change(move('a', 5), 'step')
  expect(draft.getState().edits).toBe(3)
})

test('what follows from a step goes and comes back with it; steps of other places stay', () => {
  const draft = open()
  draft.form.getState().changeFormNode({ id: 'b', imgData: 'mine.jpg' })
  // Without b the inputs go from one to none, which empties the run form and asks for a test.
  draft.change(remove('b'), 'step', 'canvas')
  expect(draft.getState()).toMatchObject({ needTest: true, runForm: [], content: { inputs: [] } })
  draft.change(move('a', 3), 'step', 'board')
  // The last step of all was made on the board, yet this takes back the removal: b returns, and a
  // keeps its x of 3.
  draft.undo('canvas')
  expect(draft.getState()).toMatchObject({
    content: { shapes: [{ id: 'a', x: 3 }, { id: 'b' }], inputs: ['b'] },
    runForm: [{ id: 'b' }],
  })
})

test('a hundred steps are kept, and a new one ends what could be done again', () => {
  const draft = open()
  for (let x = 1; x <= 102; x++) draft.change(move('a', x), 'step', 'canvas')
  for (let count = 0; count < 102; count++) draft.undo('canvas')
  // Of 102 steps the first two are dropped. The oldest one kept leads from 2 to 3, so undoing
  // stops at 2 and the last two calls find nothing.
  expect(draft.getState().content.shapes[0].x).toBe(2)
  draft.change(move('a', 7), 'step', 'canvas')
  draft.redo('canvas')
  expect(draft.getState().content.shapes[0].x).toBe(7)
})

test('the creator’s own answers stay where the form has not changed', () => {
  const text = (draft: ReturnType<typeof open>) =>
    draft.getState().runForm as Partial<FormItem & { imgData: string }>[]
  const draft = open()
  draft.form.getState().changeFormNode({ id: 'b', imgData: 'mine.jpg' })
  draft.change(move('a', 1), 'step')
  // The inputs passed on still name b alone; c gets its form item because settle sees that it is
  // open.
  draft.change(
    ({ shapes, inputs }) => ({ shapes: [...shapes, { id: 'c', x: 0, isOpen: true }], inputs }),
    'step',
  )
  expect(text(draft)).toMatchObject([
    { id: 'b', imgData: 'mine.jpg' },
    { id: 'c', imgData: '' },
  ])
})

test('a changed question keeps the creator’s answer, a lost option does not', () => {
  const choice = (id: string, fields: object = {}) =>
    ({
      id,
      title: id,
      tags: ['cat', 'dog'],
      inputType: 3,
      allowCustomOption: false,
      userValue: '',
      ...fields,
    }) as const
  // The fixed id lets the item in the new form be matched with the one that was answered.
  const prompt = (...inputs: object[]) =>
    ({ ...createFormItem('description'), id: 'prompt', inputs }) as FormItem
  const draft = createDraft<FormItem[]>(
    {
      type: 'form',
      read: () => [],
      write: () => ({}),
      toRunForm: items => items,
      resultShape: () => ({ width: 1, height: 1 }),
      needsTest: () => false,
    },
    { app: { id: '1' } as OpenApp, content: [prompt(choice('a'), choice('b'))], needTest: false },
  )
  const answered = [choice('a', { userValue: 'cat' }), choice('b', { userValue: 'cat' })]
  // The answers go into the run form alone; the content keeps its empty values.
  draft.form.getState().changeFormNode({ id: 'prompt', inputs: answered })
  // Question a has a new title but still offers cat, while b no longer does, so only the answer to
  // b is emptied.
  draft.change(() => [prompt(choice('a', { title: 'Who?' }), choice('b', { tags: ['dog', 'cow'] }))], 'step')
  expect(draft.getState().runForm).toMatchObject([
    {
      inputs: [
        { title: 'Who?', userValue: 'cat' },
        { tags: ['dog', 'cow'], userValue: '' },
      ],
    },
  ])
})
