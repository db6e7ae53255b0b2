// @vitest-environment happy-dom
import { beforeEach, describe, expect, it } from 'vitest'
import { useUserStore } from '#/account/useUserStore'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { addNode, deleteNodes } from './changeGraph'
import type { FlowGraph } from './FlowNode'
import { createFlow, findNode, mustConnect } from './flow.fixture'
import { InputNodeType, OutputNodeType } from './nodeTypes'
import { dropNode, findDropLine, placeNodes } from './placeNodes'

// Node titles come from these texts, and the last test compares one in English.
i18n.init('en-US', english)

/**
 * The store outlives a single test, so the rights are emptied before each one.
 */
const setRights = (whiteType: 106[]) =>
  useUserStore.setState(({ userState }) => ({ userState: { ...userState, whiteType } }))
beforeEach(() => setRights([]))

/**
 * Reduces a graph to x, y and width by id, so that comparisons ignore the rest of the data.
 */
const places = ({ nodes }: FlowGraph) =>
  Object.fromEntries(nodes.map(({ id, position, width }) => [id, [position.x, position.y, width]]))
const move = (graph: FlowGraph, id: string, x: number, y: number) =>
  dropNode(graph, findNode(graph, id), { x, y })
/**
 * A refused node leaves the graph as it was and the next type is tried, so tests can ask for more
 * than is allowed.
 */
const add = (graph: FlowGraph, ...types: Parameters<typeof addNode>[1][]) =>
  types.reduce<FlowGraph>((present, type) => addNode(present, type) ?? present, graph)
const repeat = <Item>(count: number, item: Item) => Array<Item>(count).fill(item)

describe('the board', () => {
  it('shares its width among the inputs, and centres the rest', () => {
    expect(places(createFlow(['photo']))).toEqual({ photo: [48, 38, 782] })
    // Two inputs halve the 782 of the row. Two others get halves as well, but stand in the middle
    // of them at their own width: 48 + (391 - 160) / 2 = 163.5.
    expect(places(createFlow(['photo', 'words', 'picture', 'film']))).toEqual({
      photo: [48, 38, 391],
      words: [439, 38, 391],
      picture: [163.5, 170, 160],
      film: [554.5, 170, 160],
    })
  })

  it('gives a place to nodes that have none, each below what feeds it', () => {
    const graph = createFlow(['writer', 'picture', 'film'], ['writer > picture', 'picture > film'])
    const lost = graph.nodes.map(node => ({ ...node, position: { x: 0, y: 0 } })).reverse()
    const placed = placeNodes({ ...graph, nodes: lost })
    const { writer, picture, film } = places(placed)
    // Arrays are compared by identity in a Set; as strings, equal places would collapse into one.
    expect(new Set([writer, picture, film].map(String)).size).toBe(3)
    expect(picture[1]).toBeGreaterThan(writer[1])
  })

  it('lets each new line lead down, and brings along what is fed further on', () => {
    const graph = createFlow(
      ['film', 'picture', 'canvas', 'writer'],
      ['picture > canvas', 'writer > picture'],
    )
    // The second line puts the picture in the row of the canvas, which then has to go one further
    // down. Rows are 332 apart: 170, 502, 834.
    expect(places(graph)).toEqual({
      film: [163.5, 170, 160],
      writer: [554.5, 170, 160],
      picture: [359, 502, 160],
      canvas: [359, 834, 160],
    })
    // The film joins the picture's row, on the left, because its 163.5 is less than the picture's
    // 359.
    expect(findNode(mustConnect(graph, 'writer > film'), 'film').position).toEqual({ x: 163.5, y: 502 })
  })

  it('makes room for a second row of inputs, and takes it back', () => {
    const graph = add(createFlow(['picture']), ...repeat(5, InputNodeType.Image))
    expect(findNode(graph, 'picture').position).toEqual({ x: 359, y: 170 })
    // Five inputs fit in one row. The sixth opens another, which pushes the picture down by 92.
    const more = add(graph, InputNodeType.Text)
    expect(findNode(more, 'picture').position).toEqual({ x: 359, y: 262 })
    const last = more.nodes.at(-1)?.id ?? ''
    expect(places(deleteNodes(more, [last]))).toEqual(places(graph))
    // One text is there already, so four of the nine are accepted: five images, five texts and the
    // picture make 11.
    const full = add(more, ...repeat(9, InputNodeType.Text))
    expect(full.nodes).toHaveLength(11)
  })

  it('closes the gap of a row that is gone', () => {
    const graph = createFlow(['writer', 'picture', 'film'], ['writer > picture', 'picture > film'])
    // Each drop far below makes a new last row, and the row left empty vanishes. Picture and then
    // film therefore end in their old order, without a gap.
    const rows = ['picture', 'film'].reduce((present, id) => move(present, id, 400, 5000) ?? present, graph)
    expect(places(rows)).toMatchObject({
      writer: [359, 170, 160],
      picture: [359, 502, 160],
      film: [359, 834, 160],
    })
    expect(places(deleteNodes(rows, ['picture']))).toMatchObject({
      writer: [359, 170, 160],
      film: [359, 502, 160],
    })
  })
})

describe('a dropped node', () => {
  const four = ['picture', 'picture2', 'picture3', 'picture4']

  it.each([
    ['into a full row', [400, 300], undefined],
    ['above it', [400, 150], [359, 170]],
    ['below it', [400, 430], [359, 502]],
    ['far below', [400, 3000], [359, 502]],
    ['among the inputs', [400, 50], undefined],
  ])('%s', (_, [x, y], place) => {
    // Four pictures fill the row, so a drop inside it is refused, while one above or below opens a
    // new row.
    const graph = createFlow(four)
    const dropped = addNode(graph, OutputNodeType.Video, { x, y })
    const { position } = dropped?.nodes.at(-1) ?? {}
    expect(position && [position.x, position.y]).toEqual(place)
    // The line has to agree with the drop: none where the drop is refused, a horizontal one where
    // a row is added.
    expect(findDropLine(graph, { id: '', type: '2050' }, { x, y })?.direction).toBe(place && 'horizontal')
  })

  it('stands where its line was, and the others make room', () => {
    const graph = createFlow(['photo', 'photo2', 'photo3', 'words'])
    // A node goes before the first one whose middle is right of the pointer. The outer lines stand
    // at the edges of the row, 48 and 48 + 782 = 830.
    const lineAt = (x: number) => findDropLine(graph, { id: '', type: '1010' }, { x, y: 50 })
    expect([lineAt(60), lineAt(300), lineAt(800)]).toMatchObject([
      { direction: 'vertical', position: { x: 48, y: 24 } },
      { position: { x: 243 } },
      { position: { x: 830 } },
    ])
    const order = (present?: FlowGraph) =>
      present?.nodes.toSorted((a, b) => a.position.x - b.position.x).map(({ id }) => id)
    expect(order(move(graph, 'words', 60, 50))).toEqual(['words', 'photo', 'photo2', 'photo3'])
    // The dragged photo is left out when its column is sought, so 500 falls between the middles of
    // photo2 and photo3.
    expect(order(move(graph, 'photo', 500, 50))).toEqual(['photo2', 'photo', 'photo3', 'words'])
  })

  it('leaves those alone that needn’t move', () => {
    const graph = createFlow(['photo', 'picture', 'picture2'])
    const moved = move(graph, 'picture', 400, 3000)
    expect(moved?.nodes[0]).toBe(graph.nodes[0])
    // Still left of the middle of picture2, the picture returns to its old place.
    expect(move(graph, 'picture', 250, 200)).toEqual(graph)
  })
})

it('adds only as many as its creator may have', () => {
  const pictures = repeat(6, OutputNodeType.Image)
  // The sixth picture and the joiner are both refused.
  expect(add(createFlow([]), ...pictures, OutputNodeType.LongVideo).nodes).toHaveLength(5)
  setRights([106])
  // With the right, pictures have no limit but joiners stop at one: 6 + 1 = 7.
  const graph = add(createFlow([]), ...pictures, OutputNodeType.LongVideo, OutputNodeType.LongVideo)
  expect(graph.nodes).toHaveLength(7)
  expect(graph.nodes.at(-1)?.data).toMatchObject({ isFinal: true, title: 'Video joiner1' })
})
