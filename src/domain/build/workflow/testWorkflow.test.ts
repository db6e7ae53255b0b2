/*
 * Forks one stored workflow for each test, fills in its form and runs it on the page's simulated
 * platform, then checks what the draft, the toasts and the stored app say. The tests share the
 * module variables `page`, `client` and `draft`. The first two are set once, the draft is replaced
 * before each test and again by `open`. The small helpers read `draft` when they are called, so
 * after `open` they look at the new draft and no longer at the one before. Runs go on after `run`
 * has resolved, which is why results are read behind `hasEnded` or `vi.waitFor`.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, muteConsole, openClientPage } from '#/account/clientPage.fixture'
import type { FlowGraph } from '#/domain/workflows/model/FlowNode'
import { readGraph } from '../../../../platform/runs/formAnswers'
import english from '../../../../translations/en-US.json'
import type { WorkflowDraft } from './workflowDraft'

/**
 * Checks that wait for a run look every 50 ms and give up after 45 seconds.
 */
const PATIENCE = { timeout: 45_000, interval: 50 }

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>
let draft: WorkflowDraft

/**
 * The modules are imported inside a function because static imports would be evaluated before
 * `beforeAll` has opened the page. The import of `WorkflowDraft` above is a type and loads
 * nothing.
 */
async function loadClient() {
  const { createDraft } = await import('../createDraft')
  const { openApp } = await import('../openApp')
  const { resumeTest } = await import('../testDraft')
  const { notedTests } = await import('../notedTests')
  const { publishObstacle } = await import('../publishObstacle')
  const { showEnhanced } = await import('../showEnhanced')
  const { taskEvents } = await import('#/foundation/events/taskEvents')
  const { workflowKind } = await import('./workflowDraft')
  const { testWorkflow } = await import('./testWorkflow')
  const { keepLastRun } = await import('./keepLastRun')
  const { FlowTaskState, isOperableState } = await import('./WorkflowRun')
  const { changeNode, changeNodeMarkFinal, deleteNodes } = await import(
    '#/domain/workflows/model/changeGraph'
  )
  const { PaymentLocation } = await import('#/analytics/purchases/commercialTracking')
  const { publicationApi } = await import('#/foundation/api/publicationApi')
  const { useToastStore } = await import('#/foundation/util/Toast')
  return {
    ...{ createDraft, openApp, resumeTest, notedTests, publishObstacle, workflowKind, testWorkflow },
    ...{ showEnhanced, taskEvents, keepLastRun },
    ...{ FlowTaskState, isOperableState, changeNode, changeNodeMarkFinal, deleteNodes },
    ...{ PaymentLocation, publicationApi, useToastStore },
  }
}

beforeAll(async () => {
  // The page has to stand before the client's modules are loaded, so these two lines cannot change
  // places.
  page = await openClientPage()
  client = await loadClient()
})
afterAll(() => page.close())

const state = () => draft.getState()
const run = () => client.testWorkflow(draft, client.PaymentLocation.generateBuild)
const toast = () => client.useToastStore.getState().notices.at(-1)?.content
/**
 * Waits until the test is over and each task has come to an end, whether by success or by error.
 */
const hasEnded = () =>
  vi.waitFor(() => {
    // A draft without a test counts as one that is not running.
    expect(state().test?.isRunning ?? false).toBe(false)
    // Without a run this is undefined and not true, so the wait goes on until there is one.
    expect(state().run?.tasks.every(({ state }) => client.isOperableState(state))).toBe(true)
  }, PATIENCE)
/**
 * The first node with the title wins. Once a node is renamed, its old title finds nothing.
 */
const idOf = (title: string) => state().content.nodes.find(({ data }) => data.title === title)?.id ?? ''
const taskOf = (title: string) => state().run?.tasks.find(({ nodeId }) => nodeId === idOf(title))
/**
 * Gives the platform's own entry and no copy, so a test can spoil what is stored by writing to it.
 */
const stored = () => page.platform.world.apps[state().app.id]
const change = (update: (graph: FlowGraph) => FlowGraph) => draft.change(update, 'step')

/**
 * Replaces the shared draft. Whoever needs the earlier one has to keep it before calling this.
 */
async function open(id: string) {
  const { opened } = await client.openApp(client.workflowKind, id)
  if (!opened) throw new Error('The workflow does not open')
  draft = client.createDraft(client.workflowKind, opened)
}

/**
 * Gives the same words to each text input and a ready picture to each control item. With empty
 * words the picture is still there, so only the text is missing.
 */
function answer(words: string) {
  const { formNode, changeFormNode } = draft.form.getState()
  for (const item of formNode) {
    if (item.type === 'cnet') changeFormNode({ id: item.id, imgData: 'me.jpg', path: 'assets/' })
    if (item.type === 'description')
      changeFormNode({ id: item.id, inputs: item.inputs.map(input => ({ ...input, userValue: words })) })
  }
}

beforeEach(async () => {
  // Pictures are not decoded here.
  vi.spyOn(HTMLImageElement.prototype, 'src', 'set').mockImplementation(function (this: HTMLImageElement) {
    // The event comes a moment later, so listeners that are added after `src` is set still hear
    // it. Without it, code that waits for a picture to load or fail would wait for good.
    setTimeout(() => this.dispatchEvent(new Event('error')))
  })
  await page.signIn('plus@example.com')
  const source = Object.values(page.platform.world.apps).find(({ shortId }) => shortId === 'guid6')
  // Each test works on a fork of its own, so what it saves or spoils does not reach the next one.
  const { data } = await client.publicationApi.forkApp(source?.publication?.id ?? '')
  await open(data.id)
  // A run with an empty input is refused, so the form is filled in here and a test that needs
  // other words overwrites them.
  answer('hugging trees')
})
afterEach(() => {
  page.platform.faults.clear()
  vi.restoreAllMocks()
  // Comes after the mocks are restored, so that what it sets is not undone at once.
  muteConsole()
})

test('a run shows what each node makes, and any of it can become the result of the app', async () => {
  const { GENERATING, INIT, COMPLETE } = client.FlowTaskState
  client.keepLastRun(draft)
  const { task } = await run()
  const states = ['Field notes', 'The creature', 'Guide page', "A child's drawing"].map(
    title => taskOf(title)?.state,
  )
  // The answer is there before the run has ended: two nodes have begun, the guide page waits for
  // what it takes from others, and the input is complete from the start.
  expect(states).toEqual([GENERATING, GENERATING, INIT, COMPLETE])
  await hasEnded()
  expect(state().run?.tasks.map(({ state }) => state)).toEqual(Array(5).fill(COMPLETE))
  expect(taskOf('Field notes')?.llmGeneration).toMatchObject([{ state: 0, text: expect.any(String) }])
  expect(taskOf('The creature')?.generation?.url).toContain('http')
  // Of all that the five nodes made, only the picture of the final node is a work of the app, and
  // it carries the task of its run.
  expect(state().works.items).toMatchObject([{ id: taskOf('Guide page')?.generation?.id, traceId: task }])
  // A copy as it came can be tried, and not published.
  expect([state().needTest, client.publishObstacle(state())]).toEqual([false, 'copy'])

  const stopShowing = client.showEnhanced(draft)
  const { id = '' } = taskOf('Guide page')?.generation ?? {}
  const relatedImage = { ...state().works.items[0], id: 'sharper' }
  client.taskEvents.emit('imageEnhanced', { id, relatedImage })
  // The picture keeps its id and gets the sharper one beside it, both in the list of works and in
  // the task that made it.
  expect([state().works.items[0], taskOf('Guide page')?.generation]).toMatchObject(
    Array(2).fill({ id, enhanced: { id: 'sharper' } }),
  )
  stopShowing()

  // The final mark can move to what is there already.
  const { versionId } = state().app
  const creature = taskOf('The creature')?.generation?.id
  change(graph => client.deleteNodes(graph, [idOf('Guide page')]))
  // Without the guide page, no result of the run stands for the app any more.
  expect(state().needTest).toBe(true)
  change(graph => client.changeNodeMarkFinal(graph, idOf('The creature'), true))
  expect(await draft.save()).toBe(true)
  // The creature was made in the same run, so its picture becomes the work without another test,
  // and saving keeps the version.
  expect(state()).toMatchObject({ needTest: false, app: { versionId }, works: { items: [{ id: creature }] } })
  await draft.refreshWorks()
  expect(state().works.items.map(({ id }) => id)).toEqual([creature])
  await open(state().app.id)
  // This draft is new and has no run yet, so the answer comes from what was saved.
  expect(state().needTest).toBe(false)
  // The server has said once what each node made.
  client.keepLastRun(draft)
  await vi.waitFor(() => expect(taskOf('The creature')?.generation?.id).toBe(creature))
  expect(taskOf('Field notes')?.llmGeneration).toBeDefined()
})

test('a node that fails leaves the others their results', async () => {
  const { COMPLETE, ERROR } = client.FlowTaskState
  answer('fail, please')
  await run()
  await hasEnded()
  expect(taskOf('Field notes')?.state).toBe(ERROR)
  // The guide page fails along with the field notes that it takes from, while the creature does
  // not need them.
  expect(taskOf('Guide page')?.state).toBe(ERROR)
  expect(taskOf('The creature')).toMatchObject({ state: COMPLETE, generation: { url: expect.any(String) } })
  expect(state().test).toMatchObject({ isRunning: false, problem: expect.anything() })
})

test('who comes back finds the run where it is', async () => {
  const { task } = await run()
  // What has ended by then was said once, and not to whoever comes later.
  await vi.waitFor(() => expect(taskOf('Field notes')?.llmGeneration).toHaveLength(1), PATIENCE)
  // `open` is about to replace the shared draft, and the last check needs the one that started the
  // run.
  const first = draft
  await open(state().app.id)
  // Not awaited yet, because the draft has to show the running task before the resumed test is
  // over.
  const resumed = client.resumeTest(draft)
  await vi.waitFor(() => expect(state().run?.task).toBe(task), PATIENCE)
  await resumed
  await hasEnded()
  expect(state().run?.tasks.map(({ state }) => state)).toEqual(Array(5).fill(client.FlowTaskState.COMPLETE))
  // The draft that was left has followed the same run to its end, too.
  expect(first.getState().works.items[0].traceId).toBe(task)
})

// Each row has a name, the reason of the refusal, the key of the toast and a step that spoils the
// workflow. That step is a function because the draft exists only once `beforeEach` has run.
test.each([
  ['an empty input', 'form', 'Workflow_Toast_InputRequired', () => answer('')],
  [
    'an AI text without a prompt',
    'subject',
    'Workflow_Toast_LLMEmpty',
    () =>
      change(graph =>
        client.changeNode<'2020'>(graph, idOf('Field notes'), ({ llmInfo }) => ({
          llmInfo: { ...llmInfo, prompt: { id: 'p', text: '', inputs: [] } },
        })),
      ),
  ],
  [
    'no final node, with two pictures',
    'subject',
    'Workflow_Toast_FinalNeeded',
    () => change(graph => client.changeNodeMarkFinal(graph, idOf('Guide page'), false)),
  ],
  [
    'no way from an input to the result',
    'subject',
    'Workflow_Toast_Break',
    () => change(graph => client.deleteNodes(graph, [idOf('Field notes'), idOf('The creature')])),
  ],
] as const)('%s starts nothing and says why', async (_, reason, text, prepare) => {
  prepare()
  expect((await run()).refused?.reason).toBe(reason)
  // No test has been noted in the draft, so the refusal came before anything was started.
  expect([state().test, toast()]).toEqual([undefined, english[text]])
})

test('what was only looked at, renamed and moved needs no test and no new version', async () => {
  const { versionId } = state().app
  const before = readGraph(stored().node)
  draft.rename('My Guide')
  change(graph => client.changeNode(graph, idOf('Guide page'), () => ({ title: 'A page' })))
  expect(await draft.save()).toBe(true)
  expect(state()).toMatchObject({ needTest: false, app: { versionId } })
  // A saved draft comes before the published graph. Where there is none, the published one is
  // compared.
  const after = readGraph(page.platform.world.apps[state().app.id].draft?.node ?? stored().node)
  // The title is the one thing that was changed, so without it the vertexes must come out of
  // opening and saving as they went in.
  const withoutTitles = (graph: typeof before) => graph.vertexes.map(({ title: _, ...vertex }) => vertex)
  expect(withoutTitles(after)).toEqual(withoutTitles(before))
})

test('a workflow that cannot be read does not open: nothing is saved over it', async () => {
  const { id } = state().app
  const app = stored()
  app.node = '{"vertexes":['
  // Without a stored draft, the broken text above is what gets read.
  app.draft = undefined
  expect((await client.openApp(client.workflowKind, id)).failed).toBe('unreadable')
  // Opening has failed and has not written anything back over the broken text.
  expect(app.node).toBe('{"vertexes":[')
})
