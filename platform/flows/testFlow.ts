/*
 * Builds a small workflow for tests, with inputs, a text node, two painters and a canvas. Edges
 * join the nodes by port names, and the prompts name the same ports in their marks. The vertexes
 * stand with the final node first, so a right order of work can only come from the edges.
 */
import type { FormItem } from '#/foundation/api/records/forms'
import type { FlowPort, FlowVertex, SavedFlowGraph } from '#/foundation/api/records/workflows'

type Ports = Record<string, string>

/** How a prompt names what comes in by a port. */
const mark = (port: string) => `$\{${port}}`
const [PICTURE, TEXT] = ['10', '20'] as const

function createNode(
  id: string,
  type: FlowVertex['type'],
  input: FlowPort[],
  more: Partial<FlowVertex> = {},
): FlowVertex {
  // The end of a type tells what comes out: `1020` and `2020` give text, `2010` and `2040` a
  // picture.
  const port = { id: `out_${id}`, type: type.endsWith('20') ? TEXT : PICTURE }
  return { id, type, title: id, input, output: [port], extra: '{}', ...more }
}

/**
 * The port has to be the same in the prompt's mark, the form's inputs and the node's input, or the
 * arriving text finds no place in the prompt.
 */
const createPainter = (id: string, text: string, port: string) => {
  const item = {
    id: `form_${id}`,
    type: 'description',
    isLock: false,
    text,
    inputs: [{ id: port, value: '', tags: [] }],
  }
  return createNode(id, '2010', [{ id: port, type: TEXT }], {
    form: JSON.stringify([item as unknown as FormItem]),
  })
}

/**
 * Two questions. A writer makes a headline of the first, which a poster shows; the second becomes a picture. A canvas
 * holds both.
 */
export function createTestFlow(): SavedFlowGraph {
  // The keys are both ids in the drawing and ports of the sheet; the values are the nodes that
  // fill them. `left` lies at x 0 and `right` at x 200, which together fill the width of 400.
  const parts = { left: 'poster', right: 'picture' }
  const children = Object.keys(parts).map((id, index) => {
    return { className: 'Rect', attrs: { id, x: index * 200, y: 0, width: 200, height: 300 } }
  })
  // Each line becomes an edge. The first gets the id `first-told` and leads from `out_first` to
  // the port `told` of the writer.
  const lines: Ports[] = [
    { from: 'first', to: 'writer', toItem: 'told' },
    { from: 'writer', to: 'poster', toItem: 'headline' },
    { from: 'second', to: 'picture', toItem: 'wish' },
    ...Object.entries(parts).map(([toItem, from]) => ({ from, to: 'sheet', toItem })),
  ]
  return {
    vertexes: [
      createNode('sheet', '2040', [], {
        isFinal: true,
        canvasInfo: {
          size: { w: 400, h: 300 },
          canvasJson: JSON.stringify({ className: 'Layer', attrs: {}, children }),
        },
      }),
      createPainter('poster', `A poster with the headline: ${mark('headline')}`, 'headline'),
      createPainter('picture', mark('wish'), 'wish'),
      createNode('writer', '2020', [{ id: 'told', type: TEXT }], {
        llmInfo: {
          prompt: { id: 'prompt', text: `A short headline about ${mark('told')}`, inputs: [] },
          images: [],
          outputConfig: [{ id: 'out_writer', title: 'Headline', description: 'At most four words' }],
        },
      }),
      createNode('first', '1020', []),
      createNode('second', '1020', []),
    ],
    edges: lines.map(({ from, to, toItem }) => ({
      id: `${from}-${toItem}`,
      from,
      to,
      fromItem: `out_${from}`,
      toItem,
    })),
  }
}
