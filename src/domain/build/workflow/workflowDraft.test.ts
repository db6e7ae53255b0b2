// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { changeNode, deleteNodes } from '#/domain/workflows/model/changeGraph'
import type { FlowGraph } from '#/domain/workflows/model/FlowNode'
import { createFlow, findNode, listFed, mustConnect } from '#/domain/workflows/model/flow.fixture'
import { dropNode } from '#/domain/workflows/model/placeNodes'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { createDraft } from '../createDraft'
import type { OpenApp } from '../Draft'
import { workflowKind } from './workflowDraft'

i18n.init('en-US', english)

const open = () =>
  createDraft(workflowKind, {
    app: { id: '1' } as OpenApp,
    content: createFlow(['words', 'picture', 'film'], ['words > picture', 'picture > film']),
    needTest: false,
  })

const emptyPrompt = (graph: FlowGraph) =>
  changeNode<'2010'>(graph, 'picture', ({ form }) => ({
    form: form.map(item => (item.type === 'description' ? { ...item, text: '', inputs: [] } : item)),
  }))

test('undo brings back the inputs of a prompt with their lines, and leaves all else', () => {
  const draft = open()
  const { getState } = draft
  const before = findNode(getState().content, 'picture').data
  draft.change(emptyPrompt, 'step', 'prompt')
  expect(listFed(getState().content, 'picture')).toEqual([])
  const film = findNode(getState().content, 'film')
  draft.change(graph => dropNode(graph, film, { x: 400, y: 3000 }) ?? graph, 'step')
  const { position } = findNode(getState().content, 'film')
  draft.undo('prompt')
  expect(findNode(getState().content, 'picture').data).toEqual(before)
  expect(listFed(getState().content, 'picture')).toEqual(['words'])
  expect(findNode(getState().content, 'film').position).toEqual(position)
  expect(position).not.toEqual(film.position)

  draft.redo('prompt')
  draft.change(graph => deleteNodes(graph, ['words']), 'step')
  draft.undo('prompt')
  expect(listFed(getState().content, 'picture')).toEqual([undefined])
})

test('the run form has what was filled in as long as its input is there', () => {
  const draft = open()
  const { getState } = draft
  const titles = () => getState().runForm.map(({ title }) => title)
  const [item] = getState().runForm
  if (item.type !== 'description') throw new Error('Nobody asks for words')
  const inputs = item.inputs.map(input => ({ ...input, userValue: 'a red boat' }))
  draft.form.getState().changeFormNode({ id: item.id, inputs })
  draft.change(graph => mustConnect(graph, 'words > film'), 'step')
  expect(getState().runForm).toMatchObject([{ id: 'words', inputs: [{ userValue: 'a red boat' }] }])
  draft.change(graph => changeNode(graph, 'words', () => ({ title: 'What shall it be?' })), 'step')
  expect(titles()).toEqual(['What shall it be?'])
  draft.change(graph => deleteNodes(graph, ['words']), 'step')
  expect(titles()).toEqual([])
})
