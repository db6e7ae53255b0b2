// @vitest-environment happy-dom
import { describe, expect, it } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { buildRelationMaps, listSources, nameOutputs } from './buildRelationMaps'
import { changeNode, changeNodeMarkFinal, deleteNodes } from './changeGraph'
import { canConnect, connect, disconnect } from './connect'
import type { FlowGraph } from './FlowNode'
import { createFlow, findNode, listFed, mustConnect, readLine } from './flow.fixture'
import { linkElement } from './linkElement'
import { settle } from './settle'

// Open links take their label from the translations, and a test below compares it with the English
// words.
i18n.init('en-US', english)

const all = ['photo', 'photo2', 'words', 'writer', 'picture', 'canvas', 'film', 'joiner']
const repeat = (count: number, line: (number: number) => string) =>
  Array.from({ length: count }, (_, index) => line(index + 1))

describe('a line', () => {
  // The refusals have different grounds: a kind of input that the target has no place for, a node
  // joined to itself, a source that doesn't exist, and a named input that doesn't exist. The last
  // must not quietly become a new input.
  it.each([
    ['photo > picture', true],
    ['words > picture', true],
    ['photo > writer', true],
    ['words > writer', true],
    ['photo > canvas', true],
    ['writer > canvas', true],
    ['photo > film', true],
    ['words > film', true],
    ['film > joiner', true],
    ['photo > joiner', false],
    ['film > picture', false],
    ['film > canvas', false],
    ['words > photo', false],
    ['picture > picture', false],
    ['nobody > picture', false],
    ['photo > picture.gone', false],
  ])('%s: %s', (line, isAllowed) => {
    const graph = createFlow(all)
    // The answer given while a line is drawn and the result of the drop must agree, so both are
    // checked for each line.
    expect(canConnect(graph, readLine(line))).toBe(isAllowed)
    const connected = connect(graph, readLine(line))
    expect(connected?.edges.length ?? 0).toBe(isAllowed ? 1 : 0)
    // connect moves nodes with leadDown after it has settled the graph. Getting the very same
    // object back shows that nothing was left to settle.
    if (connected) expect(settle(connected)).toBe(connected)
  })

  // These lines would fit by their kinds and are refused only for what the graph already holds. A
  // film has no number for pictures in INPUT_LIMITS: it takes them only in places that it already
  // has, and after two lines none is free.
  it.each([
    [
      'closes a circle',
      createFlow(['picture', 'picture2', 'film'], ['picture > picture2']),
      'picture2 > picture',
    ],
    ['leaves the final node', changeNodeMarkFinal(createFlow(all), 'picture', true), 'picture > film'],
    [
      'is the fifth picture of a picture',
      createFlow(
        [...repeat(5, number => `photo${number}`), 'picture'],
        repeat(4, number => `photo${number} > picture`),
      ),
      'photo5 > picture',
    ],
    ['is the second picture of an AI text', createFlow(all, ['photo > writer']), 'photo2 > writer'],
    ['is the third picture of a film', createFlow(all, ['photo > film', 'photo2 > film']), 'photo > film'],
  ])('is refused if it %s', (_, graph, line) => {
    expect(connect(graph, readLine(line))).toBeUndefined()
  })

  // The moved line is left out when taken inputs are counted, so its own place is free for it. It
  // keeps its id and its input, and only the source changes.
  it('is refused where another one ends, unless that is the one that moves', () => {
    const graph = createFlow(all, ['photo > picture'])
    const [{ id, targetHandle }] = graph.edges
    const connection = readLine(`photo2 > picture.${targetHandle}`)
    expect(connect(graph, connection)).toBeUndefined()
    expect(connect(graph, connection, id)?.edges).toMatchObject([{ id, source: 'photo2', targetHandle }])
  })

  // The two texts share one description item: each adds its id to the text as a placeholder and an
  // entry to the inputs. Titles count on from those already there, hence "input 1" and "input 2".
  it('makes the input that it needs, in the colour of its source', () => {
    const graph = createFlow(all, ['words > picture', 'writer > picture', 'photo > picture'])
    const color = findNode(graph, 'words').data.colors.out_words
    const [first, second, picture] = findNode(graph, 'picture').data.input
    expect([first.title, second.title, picture.type]).toEqual(['input 1', 'input 2', '10'])
    expect(findNode(graph, 'picture').data).toMatchObject({
      form: expect.arrayContaining([
        expect.objectContaining({
          type: 'description',
          text: `\${${first.id}}\${${second.id}}`,
          inputs: [expect.objectContaining({ id: first.id, color }), expect.anything()],
        }),
      ]),
    })
  })

  it('takes the place of a picture that was set, and gives way to one', () => {
    const graph = createFlow(all, ['photo > picture'])
    // Sets a picture the way a creator would, through the form, and changeNode then settles the
    // graph. That is what drops the line.
    const setPicture = (present: typeof graph, imgData: string) =>
      changeNode<'2010'>(present, 'picture', ({ form }) => ({
        form: form.map(item => (item.type === 'cnet' ? { ...item, imgData, isLock: true } : item)),
      }))
    const preset = setPicture(graph, 'cat.png')
    expect(preset.edges).toEqual([])
    const [port] = findNode(preset, 'picture').data.input
    expect(port.imageUrl).toBe('cat.png')
    // A place that holds a picture still takes a line here, unlike on a canvas, where a named
    // input must be open. takeFromLine then empties the picture but keeps the item, so the port id
    // stays the same.
    const linked = mustConnect(preset, `photo2 > picture.${port.id}`)
    expect(listFed(linked, 'picture')).toEqual(['photo2'])
    expect(findNode(linked, 'picture').data.input).toMatchObject([{ id: port.id, imageUrl: '' }])
    // Without its line, the place waits for a picture of the creator's.
    const isOpen = (present: typeof graph) => {
      const { data } = findNode(present, 'picture')
      return 'form' in data && data.form.some(item => item.type === 'cnet' && !item.isLock)
    }
    expect(isOpen(linked)).toBe(true)
    // The lock must come back whichever way the line goes: cut by itself, or removed together with
    // its source node.
    expect(isOpen(disconnect(linked, [linked.edges[0].id]))).toBe(false)
    expect(isOpen(deleteNodes(linked, ['photo2']))).toBe(false)
  })
})

describe('the places of films', () => {
  // listFed gives one entry for each input, undefined where no line ends. The film starts with one
  // place and gets a second with its first line, but no third. The joiner starts with two and then
  // keeps one open place behind those that are fed.
  it('come and go with the lines', () => {
    const names = ['photo', 'photo2', 'film', 'film2', 'film3', 'joiner']
    let graph = createFlow(names)
    expect([listFed(graph, 'film'), listFed(graph, 'joiner')]).toEqual([[undefined], [undefined, undefined]])
    graph = mustConnect(mustConnect(graph, 'photo > film'), 'film > joiner')
    expect([listFed(graph, 'film'), listFed(graph, 'joiner')]).toEqual([
      ['photo', undefined],
      ['film', undefined],
    ])
    graph = mustConnect(mustConnect(mustConnect(graph, 'photo2 > film'), 'film2 > joiner'), 'film3 > joiner')
    expect([listFed(graph, 'film'), listFed(graph, 'joiner')]).toEqual([
      ['photo', 'photo2'],
      ['film', 'film2', 'film3', undefined],
    ])
    // One line is cut at each target, both in a single call. The remaining sources move up, so
    // photo2 becomes the first picture of the film and no gap stays between film and film3.
    const cut = graph.edges.filter(({ source }) => ['photo', 'film2'].includes(source))
    graph = disconnect(
      graph,
      cut.map(({ id }) => id),
    )
    expect([listFed(graph, 'film'), listFed(graph, 'joiner')]).toEqual([
      ['photo2', undefined],
      ['film', 'film3', undefined],
    ])
  })
})

describe('a canvas', () => {
  // The first child of the drawing is no link and is skipped. Within a link, the label is the
  // second child, because createGroup puts the rectangle first.
  const readLinks = (graph: ReturnType<typeof createFlow>) => {
    const node = findNode(graph, 'canvas')
    const drawing = node.type === '2040' ? node.data.canvasInfo.drawing : ''
    if (typeof drawing === 'string') throw new Error('The drawing cannot be read')
    return (drawing.children ?? []).slice(1).map(({ attrs, children = [] }) => ({
      id: attrs.id,
      source: attrs['data-sourceHandler'],
      label: children[1].attrs.text,
    }))
  }

  it('shows what leads to it, and what no longer does', () => {
    const graph = createFlow(all, ['photo > canvas', 'writer > canvas'])
    const [picture, text] = readLinks(graph)
    expect([picture, text]).toMatchObject([
      { source: 'out_photo', label: 'photo' },
      { source: 'out_writer', label: 'Answer' },
    ])
    expect(findNode(graph, 'canvas').data.input).toMatchObject([
      { id: picture.id, type: '10', title: 'image 1' },
      { id: text.id, type: '20', title: 'text 1' },
    ])
    // Only the line goes with the photo. The link keeps its id and its input, empties its source
    // and shows the open label, while the text link beside it stays as it was.
    const cut = deleteNodes(graph, ['photo'])
    expect(cut.edges).toHaveLength(1)
    expect(readLinks(cut)).toEqual([{ id: picture.id, source: '', label: 'From your workflow' }, text])
    expect(listFed(cut, 'canvas')).toEqual([undefined, 'writer'])
  })

  it('gets new links, and others in place of what is there', () => {
    const source = (id: string) => ({ source: id, sourceHandle: `out_${id}` })
    // A refused link gives the graph back unchanged, so calls can be chained. Where the refusal
    // itself matters, linkElement is called directly.
    const link = (graph: FlowGraph, id: string, elementId?: string) =>
      linkElement(graph, 'canvas', source(id), elementId) ?? graph
    // The same output may feed a canvas twice; each time it gets a link and an input of its own.
    const graph = link(link(createFlow(all), 'photo'), 'photo')
    const [first, second] = readLinks(graph)
    expect(listFed(graph, 'canvas')).toEqual(['photo', 'photo'])
    // The link that is replaced keeps its id and its position in the list. Only its source and
    // label change.
    const turned = link(graph, 'photo2', String(first.id))
    expect(readLinks(turned)).toEqual([{ ...first, source: 'out_photo2', label: 'photo2' }, second])

    const letters = { fontSize: 20, fill: '#d62828', align: 'center' }
    const text = { name: 'text', id: 'said', text: 'Hello', x: 7, y: 9, width: 90, height: 30, ...letters }
    // The drawing holds nothing but this text, so the single input expected below proves that the
    // link has replaced the text's own input instead of joining it.
    const written = changeNode<'2040'>(createFlow(all), 'canvas', ({ canvasInfo }) => ({
      canvasInfo: {
        ...canvasInfo,
        drawing: { className: 'Layer', attrs: {}, children: [{ className: 'Text', attrs: text }] },
      },
    }))
    const node = findNode(link(written, 'writer', 'said'), 'canvas')
    expect(node.data.input).toHaveLength(1)
    expect(node.data).toMatchObject({
      canvasInfo: {
        drawing: {
          children: [
            {
              attrs: { x: 7, y: 9, width: 90, height: 30, 'data-source': 'writer' },
              children: [{}, { attrs: { ...letters, text: 'Answer' } }],
            },
          ],
        },
      },
    })
    // Four pictures are the limit of a canvas, so the fifth is refused.
    const full = Array.from({ length: 4 }).reduce<FlowGraph>(
      present => link(present, 'photo'),
      createFlow(all),
    )
    expect(linkElement(full, 'canvas', source('photo2'))).toBeUndefined()

    // A text has its colour again with its next line.
    const said = link(written, 'writer', 'said')
    // Without a source the label turns grey, and its red is kept in data-fill until a line leads
    // there again.
    const cut = disconnect(said, [said.edges[0].id])
    const inRed = {
      canvasInfo: { drawing: { children: [{ children: [{}, { attrs: { fill: letters.fill } }] }] } },
    }
    expect(findNode(cut, 'canvas').data).not.toMatchObject(inRed)
    // An input of a canvas has the id of its element, so the targetHandle of the old line names
    // the link to fill again.
    expect(findNode(link(cut, 'writer', said.edges[0].targetHandle), 'canvas').data).toMatchObject(inRed)
  })

  it('names its inputs from the bottom up, and keeps the files of its pictures', () => {
    // The number 7 is one that counting from 1 would not give here, so finding it again shows that
    // the port was kept and not made anew.
    const file = { id: 'own', type: '10' as const, title: 'image 7', imageUrl: 'me.png', path: 'a/' }
    const element = (name: string, id: string, more = {}) => ({
      className: 'Rect',
      attrs: { name, id, ...more },
    })
    // The file is handed in only on the first drawing, while the node has no inputs. Later
    // drawings must keep it by themselves, since a picture without a known port gets no input.
    const draw = (graph: ReturnType<typeof createFlow>, children: ReturnType<typeof element>[]) =>
      changeNode<'2040'>(graph, 'canvas', ({ canvasInfo, input }) => ({
        canvasInfo: { ...canvasInfo, drawing: { className: 'Layer', attrs: {}, children } },
        input: input.length ? input : [file],
      }))
    const picture = element('image', 'own')
    const text = element('text', 'said', { text: 'Hello' })
    // The star is neither picture, text nor link, so it adds no input. Texts are counted apart
    // from pictures, which makes this one "text 1" beside "image 7".
    const graph = draw(createFlow(all), [picture, element('Star', 'star'), text])
    const said = { id: 'said', type: '20', title: 'text 1', text: 'Hello' }
    expect(findNode(graph, 'canvas').data.input).toEqual([file, said])
    // Turning the order of the elements turns that of the inputs, but their titles stay. Once the
    // picture is gone from the drawing, so is its input.
    expect(findNode(draw(graph, [text, picture]), 'canvas').data.input).toEqual([said, file])
    expect(findNode(draw(graph, [text]), 'canvas').data.input).toEqual([said])
  })
})

it('removes what hangs on an answer of an AI text that is gone, and gives its colour to the next', () => {
  const graph = createFlow(['words', 'writer', 'picture'], ['words > writer', 'writer > picture'])
  const color = findNode(graph, 'writer').data.colors.out_writer
  const ask = (id: string) =>
    changeNode<'2020'>(graph, 'writer', ({ llmInfo }) => ({
      llmInfo: { ...llmInfo, outputConfig: [{ id, title: 'Other', description: '' }] },
    }))
  // The line from the old answer to the picture has lost its output and goes, while the one from
  // words into the writer stays. The colours hold the new id alone, without a leftover of the old
  // one.
  const changed = ask('out_new')
  expect(changed.edges.map(({ source }) => source)).toEqual(['words'])
  expect(findNode(changed, 'writer').data).toMatchObject({ output: [{ id: 'out_new', title: 'Other' }] })
  expect(findNode(changed, 'writer').data.colors).toEqual({ out_new: color })
})

it('says what each port is called and joined with, and what could be', () => {
  const graph = createFlow(['photo', 'writer', 'picture', 'film'], ['writer > picture', 'picture > film'])
  const { outputMap, inoutMap, outinMap } = buildRelationMaps(graph)
  const [port] = findNode(graph, 'picture').data.input
  const color = findNode(graph, 'writer').data.colors.out_writer
  // An output without a title is called by its node, as here. "Answer" is the port's own title and
  // stands alone, because only one node has an output of that name.
  expect(outputMap.get('out_photo')).toMatchObject({ title: 'photo', nodeId: 'photo' })
  expect(inoutMap.get(port.id)).toMatchObject({ title: 'Answer', nodeId: 'writer', color })
  expect(outinMap.get('out_writer')).toMatchObject([{ id: port.id, nodeId: 'picture' }])
  const namesFor = (id: string) => listSources(graph, id, '10').map(({ nodeId }) => nodeId)
  // The picture is not offered to the writer, since the writer already feeds it and a line back
  // would close a circle. The film comes after both and may take either.
  expect([namesFor('writer'), namesFor('film')]).toEqual([['photo'], ['photo', 'picture']])
})

it('tells answers of several AI texts apart that are called alike', () => {
  const { nodes } = createFlow(['writer', 'writer2', 'words'])
  const titles = [...nameOutputs(nodes).values()].map(({ title }) => title)
  // Two nodes share the title "Answer", so both get their node's name before it. The output of
  // words is called like its node and stays as it is.
  expect(titles).toEqual(['writer · Answer', 'writer2 · Answer', 'words'])
})
