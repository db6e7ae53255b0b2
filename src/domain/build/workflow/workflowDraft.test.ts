// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import type { CanvasInfo } from '#/domain/canvases/model/Drawing'
import { paintArtboard, resizeCanvas } from '#/domain/canvases/model/elements'
import { createFormItem } from '#/domain/forms/model/createFormItem'
import { findItem, type StyleOption } from '#/domain/forms/model/FormItem'
import { changeNode, deleteNodes } from '#/domain/workflows/model/changeGraph'
import type { FlowGraph } from '#/domain/workflows/model/FlowNode'
import { createFlow, findNode, listFed, mustConnect } from '#/domain/workflows/model/flow.fixture'
import { dropNode } from '#/domain/workflows/model/placeNodes'
import type { ControlNet } from '#/foundation/api/records/forms'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { createDraft } from '../createDraft'
import type { OpenApp } from '../Draft'
import { useFormCatalogue } from '../form/useFormCatalogue'
import { workflowKind } from './workflowDraft'

i18n.init('en-US', english)

/**
 * A new draft for each test, with words that feed a picture and a picture that feeds a film.
 */
const open = () =>
  createDraft(workflowKind, {
    app: { id: '1' } as OpenApp,
    content: createFlow(['words', 'picture', 'film'], ['words > picture', 'picture > film']),
    needTest: false,
  })

/**
 * Takes the text and the inputs out of the prompt but leaves the line in the graph alone. That the
 * line goes as well is the work of the draft.
 */
const emptyPrompt = (graph: FlowGraph) =>
  changeNode<'2010'>(graph, 'picture', ({ form }) => ({
    form: form.map(item => (item.type === 'description' ? { ...item, text: '', inputs: [] } : item)),
  }))

test('undo brings back the inputs of a prompt with their lines, and leaves all else', () => {
  const draft = open()
  const { getState } = draft
  const before = findNode(getState().content, 'picture').data
  // The last argument names the place of the change. `undo('prompt')` takes back what was done
  // there and leaves changes made elsewhere.
  draft.change(emptyPrompt, 'step', 'prompt')
  expect(listFed(getState().content, 'picture')).toEqual([])
  const film = findNode(getState().content, 'film')
  // Where the node cannot be dropped, the graph stays as it is. The move has no place of its own,
  // so undoing the prompt must not touch it.
  draft.change(graph => dropNode(graph, film, { x: 400, y: 150 }) ?? graph, 'step')
  const { position } = findNode(getState().content, 'film')
  draft.undo('prompt')
  expect(findNode(getState().content, 'picture').data).toEqual(before)
  expect(listFed(getState().content, 'picture')).toEqual(['words'])
  expect(findNode(getState().content, 'film').position).toEqual(position)
  // Makes sure that the film has really moved. Otherwise the check above would hold even if undo
  // had put it back.
  expect(position).not.toEqual(film.position)

  draft.redo('prompt')
  draft.change(graph => deleteNodes(graph, ['words']), 'step')
  draft.undo('prompt')
  // The prompt comes back with its one input, but the node that fed it has been deleted since, so
  // the input stands there without a source.
  expect(listFed(getState().content, 'picture')).toEqual([undefined])
})

test('the run form has what was filled in as long as its input is there', () => {
  const draft = open()
  const { getState } = draft
  const titles = () => getState().runForm.map(({ title }) => title)
  const [item] = getState().runForm
  // Narrows the type for the lines below, and fails with a clear message if the form asks for
  // something else.
  if (item.type !== 'description') throw new Error('Nobody asks for words')
  const inputs = item.inputs.map(input => ({ ...input, userValue: 'a red boat' }))
  // The answer goes into the run form and not into the graph. Each later change of the graph
  // derives the form again and has to carry the answer over.
  draft.form.getState().changeFormNode({ id: item.id, inputs })
  draft.change(graph => mustConnect(graph, 'words > film'), 'step')
  // A second line from the same input neither doubles the question nor empties it.
  expect(getState().runForm).toMatchObject([{ id: 'words', inputs: [{ userValue: 'a red boat' }] }])
  draft.change(graph => changeNode(graph, 'words', () => ({ title: 'What shall it be?' })), 'step')
  expect(titles()).toEqual(['What shall it be?'])
  draft.change(graph => deleteNodes(graph, ['words']), 'step')
  expect(titles()).toEqual([])
})

test('each picture has the controls marked that its own style cannot use', () => {
  // The catalogue is a store that all tests here share. The draft reads it whenever it settles a
  // graph, so it has to be filled before the change below.
  useFormCatalogue.setState({ controlNets: [{ id: '31', styleSupport: ['SDXL'] } as ControlNet] })
  const draft = createDraft(workflowKind, {
    app: { id: '1' } as OpenApp,
    content: createFlow(['picture', 'picture2']),
    needTest: false,
  })
  // Both pictures get the control as enabled, so a disabled one can only come from the draft's own
  // marking.
  const dress = (graph: FlowGraph, id: string, isXL: boolean) =>
    changeNode<'2010'>(graph, id, () => ({
      form: [
        { ...createFormItem('style'), styles: [{ isXL } as StyleOption] },
        { ...createFormItem('cnet'), cnets: [{ cnetId: '31', strength: 7, disabled: false }] },
      ],
    }))
  draft.change(graph => dress(dress(graph, 'picture', true), 'picture2', false), 'step')
  const isDisabled = (id: string) => {
    const { data } = findNode(draft.getState().content, id)
    // Nodes without a form, or without a control item in it, do not count as disabled.
    return 'form' in data && findItem(data.form, 'cnet')?.cnets[0].disabled
  }
  // Control 31 supports SDXL only: it stays enabled beside the XL style and is marked beside the
  // other one.
  expect([isDisabled('picture'), isDisabled('picture2')]).toEqual([false, true])
  // Empties the shared store again for the tests that follow.
  useFormCatalogue.setState({ controlNets: [] })
})

test('undo on a canvas that has another size since leaves no part of it without its ground', () => {
  const size = { w: 1024, h: 576 }
  const draft = createDraft(workflowKind, {
    app: { id: '1' } as OpenApp,
    content: createFlow(['canvas']),
    needTest: false,
  })
  // The place is optional. The resize below goes without one, so `undo('canvas')` passes over it
  // and takes back the last paint.
  const change = (update: (info: CanvasInfo) => CanvasInfo, place?: string) =>
    draft.change(
      graph => changeNode<'2040'>(graph, 'canvas', ({ canvasInfo }) => ({ canvasInfo: update(canvasInfo) })),
      'step',
      place,
    )
  change(info => paintArtboard(info, '#f00'), 'canvas')
  change(info => paintArtboard(info, '#00f'), 'canvas')
  change(info => resizeCanvas(info, size))
  draft.undo('canvas')
  // Red was painted while the canvas had its earlier size. Undo brings back the colour, but the
  // ground has to cover the present 1024 by 576.
  expect(findNode(draft.getState().content, 'canvas').data).toMatchObject({
    canvasInfo: { size, drawing: { children: [{ attrs: { fill: '#f00', width: 1024, height: 576 } }] } },
  })
})
