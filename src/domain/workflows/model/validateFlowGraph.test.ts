// @vitest-environment happy-dom
import { describe, expect, it } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { changeNodeMarkFinal } from './changeGraph'
import { createFlowNode } from './createFlowNode'
import { createFlow } from './flow.fixture'
import { guessRunSeconds } from './guessRunSeconds'
import { InputNodeType } from './nodeTypes'
import { getPossibleOutputs, isPassedBy, validateFlowGraph } from './validateFlowGraph'

// The titles expected in the last test are English, so the language is set up front.
i18n.init('en-US', english)

const names = ['photo', 'words', 'writer', 'picture', 'film', 'picture2', 'picture3']
/**
 * Three separate pieces: one from photo to film, one from words to writer, and one that starts at
 * picture2 and has no input.
 */
const lines = ['photo > picture', 'picture > film', 'words > writer', 'picture2 > picture3']
const flow = (final: string, ...more: string[]) =>
  changeNodeMarkFinal(createFlow(names, [...lines, ...more]), final, true)

describe('a workflow', () => {
  it.each([
    ['runs', flow('film'), undefined],
    ['has no result', createFlow(names, lines), 'Workflow_Toast_FinalNeeded'],
    ['asks for nothing that leads to its result', flow('picture3'), 'Workflow_Toast_Break'],
  ])('%s', (_, graph, problem) => expect(validateFlowGraph(graph)).toBe(problem))

  it('runs in no circle, wherever that is', () => {
    const graph = flow('film')
    // The fourth edge, picture2 > picture3, turned round. The circle lies off the way to the film
    // and is reported all the same, since the check covers every edge.
    const back = { ...graph.edges[3], id: 'back', source: 'picture3', target: 'picture2' }
    expect(validateFlowGraph({ ...graph, edges: [...graph.edges, back] })).toBe('Workflow_Toast_Cycle')
  })

  it('makes something only where an input leads on to its result', () => {
    const made = (graph: ReturnType<typeof flow>) => getPossibleOutputs(graph).map(({ id }) => id)
    // Going back from the film finds picture and photo. The photo is an input, where nothing is
    // made, and the final node comes first.
    expect(made(flow('film'))).toEqual(['film', 'picture'])
    expect(made(flow('picture', 'writer > picture'))).toEqual(['picture', 'writer'])
  })

  it('passes by what its result counts on but no input leads to', () => {
    const graph = flow('film', 'picture2 > film')
    // The picture also comes before the film, but the photo leads to it.
    expect(graph.nodes.filter(node => isPassedBy(graph, node)).map(({ id }) => id)).toEqual(['picture2'])
  })

  it('takes as long as all that follows each other on the way to its result', () => {
    // The writer before the picture adds 3 to its 11; the film adds 14 to the same 11.
    expect([flow('picture'), flow('picture', 'writer > picture'), flow('film')].map(guessRunSeconds)).toEqual(
      [11, 14, 25],
    )
  })
})

it('numbers new nodes by the highest of their kind', () => {
  const titled = (title: string) => {
    const node = createFlowNode(InputNodeType.Text)
    return { ...node, data: { ...node.data, title } } as typeof node
  }
  // The blank in 'Text input 7' keeps it from counting, so the highest is 3 and the next 4; the
  // gap at 2 isn't filled. No title here is of a picture input, so that kind starts at 1.
  const titles = ['Text input1', 'Text input3', 'Text input 7', 'My words']
  expect(createFlowNode(InputNodeType.Text, titles.map(titled)).data.title).toBe('Text input4')
  expect(createFlowNode(InputNodeType.Image, titles.map(titled)).data.title).toBe('Picture input1')
})
