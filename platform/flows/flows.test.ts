/*
 * Runs whole workflows against a platform started on a temporary folder, through HTTP calls and
 * realtime rooms. `createApp` saves the test flow and gives the app and version ids, `run` posts
 * the answers and gives a trace id, and `follow` joins the rooms of that trace and gathers what
 * the nodes and the run as a whole report. The tests share `started` and `client`, which are set
 * anew before each test, and one data folder, which is removed after each.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ApplicationDetail, Publication } from '#/foundation/api/records/apps'
import type { UserProperty } from '#/foundation/api/records/plans'
import type { JobResult, NodeResult } from '#/foundation/api/records/tasks'
import type { SavedFlowGraph } from '#/foundation/api/records/workflows'
import { TestClient } from '../serving/testClient'
import { type StartedPlatform, startPlatform } from '../startPlatform'
import { createTestFlow } from './testFlow'

const dataFolder = mkdtempSync(join(tmpdir(), 'lunor-flows-'))
let started: StartedPlatform
let client: TestClient

/**
 * The restart test calls this a second time without `isFresh`. The folder is the same, so the new
 * platform finds there what the ended one has kept.
 */
const start = async (options = {}) => {
  started = await startPlatform({ dataFolder, ...options })
  client = new TestClient(started.url)
  await client.signIn('plus@example.com')
}
beforeEach(() => start({ isFresh: true }))
afterEach(async () => {
  client.close()
  // The platform ends before its folder is removed, so that it does not lose the folder while
  // still at work.
  await started.close()
  rmSync(dataFolder, { recursive: true, force: true })
})

const save = (appId: string, graph: SavedFlowGraph) => {
  const body = { appId, name: 'Two Pictures', node: JSON.stringify(graph), nodeInfo: {} }
  return client.ask<{ appVersionId: string }>('PATCH /api/resources/v1/applications', body)
}
const createApp = async () => {
  const create = { type: 'node', version: 2 }
  const { data: app } = await client.ask<ApplicationDetail>('POST /api/resources/v1/applications', create)
  const { data } = await save(app.id, createTestFlow())
  return { appId: app.id, versionId: data.appVersionId }
}
const run = async (app: { appId: string; versionId: string }, answers: Record<string, string>) => {
  // An answer travels as JSON within JSON: `{ first: 'our cat' }` becomes `[{ id: 'first', param:
  // '{"text":"our cat"}' }]`, and `readAnswer` parses each `param` by itself.
  const nodeParam = Object.entries(answers).map(([id, text]) => ({ id, param: JSON.stringify({ text }) }))
  const { data } = await client.ask<string>('POST /api/resources/v1/images/test', {
    ...app,
    newDag: true,
    nodeParam,
  })
  return data
}

type Report = { nodeId: string; code: number; result: NodeResult }

/** What the rooms of a run tell until it ends. */
async function follow(traceId: string, nodeIds = ['writer', 'poster', 'picture', 'sheet']) {
  const reports: Report[] = []
  // Each listener is in place before its room is joined, because the report of a node that has
  // already ended can come as soon as somebody joins.
  for (const nodeId of nodeIds) {
    client
      .waitFor<NodeResult>('node_app_chain', data => data.traceId === traceId && data.nodeId === nodeId)
      .then(({ code, data }) => reports.push({ nodeId, code, result: data }))
    await client.joinRoom('node_app_base', `${traceId}_${nodeId}`)
  }
  // The same order holds for the run's own room. The reports of the nodes are not awaited one by
  // one: those that came before the end are in the list.
  const end = client.waitFor<JobResult>('node_app_finish', data => data.traceId === traceId)
  await client.joinRoom('node_app_base', traceId)
  const { code, data } = await end
  return {
    reports,
    code,
    images: data.imageResp,
    find: (id: string) => reports.find(({ nodeId }) => nodeId === id),
  }
}

const readCredits = async () =>
  (await client.ask<UserProperty>('GET /api/resources/v1/assets/user-property')).data.detailList

test('each node gets what those before it have made, and the last one is the result', async () => {
  const { reports, code, images, find } = await follow(
    await run(await createApp(), { first: 'our lost umbrella', second: 'a red boat' }),
  )
  expect(code).toBe(0)
  // Only the order that the edges force is checked. The poster and the picture do not feed each
  // other, so either may come first.
  const order = reports.map(({ nodeId }) => nodeId)
  expect(order.at(-1)).toBe('sheet')
  expect(order.indexOf('writer')).toBeLessThan(order.indexOf('poster'))
  // The defaults turn a missing report into an empty text, which then fails at the check below
  // rather than while it is taken apart.
  const [{ text = '' } = {}] = find('writer')?.result.llmResp ?? []
  const { files } = started.platform
  // Builds the file path from what the client was told of the image. It has to equal the path
  // handed on to the next node, which the check of the sheet's pictures relies on.
  const open = (id: string) => {
    const [image] = find(id)?.result.imageResp ?? []
    const path = `assets/images/app_${image?.appId}/${image?.appVersionId}/${image?.image}`
    return { path, content: files.find(path) }
  }
  expect(text).not.toBe('')
  expect(open('poster').content).toMatchObject({ sketch: { print: { texts: [text] } } })
  expect(open('picture').content).toMatchObject({ sketch: { prompt: 'a red boat' } })
  expect(open('sheet').content).toMatchObject({
    sheet: { pictures: { left: open('poster').path, right: open('picture').path } },
  })
  expect(images).toMatchObject([{ id: find('sheet')?.result.imageResp[0].id, creationInfo: 'size:400*300' }])
  expect(await files.measure(open('sheet').path)).toEqual({ width: 400, height: 300 })
})

test('a node that fails takes along only those that need it, and the credits come back', async () => {
  const before = await readCredits()
  const traceId = await run(await createApp(), { first: 'our cat', second: 'this will fail' })
  // The credits are taken when the run is ordered, so they differ before any node is followed.
  expect(await readCredits()).not.toEqual(before)
  const { code, find } = await follow(traceId)
  // The typed text makes the picture node fail, and the sheet fails with the same code because it
  // needs that picture. The writer and the poster hang on the other question and end well.
  expect(['writer', 'poster', 'picture', 'sheet'].map(id => find(id)?.code)).toEqual([0, 0, 310000, 310000])
  expect(find('poster')?.result.imageResp).toHaveLength(1)
  expect(code).toBe(310000)
  expect(await readCredits()).toEqual(before)
})

test('a run survives the end of the platform, with what was done already', async () => {
  const traceId = await run(await createApp(), { first: 'our cat', second: 'a red boat' })
  // Reads the steps from the platform's memory, not over the network. `started` is looked up at
  // each call.
  const readSteps = () => started.platform.world.tasks[traceId].job.flow?.steps ?? []
  const find = (id: string) => readSteps().find(step => step.id === id)
  await vi.waitFor(() => expect(find('writer')?.state).toBe('done'), { interval: 5 })
  // Taken before the platform closes, since `started` names another one afterwards.
  const texts = find('writer')?.texts
  client.close()
  await started.close()
  await start()
  const { code, find: findReport } = await follow(traceId)
  expect(code).toBe(0)
  expect(findReport('writer')?.result.llmResp).toEqual(texts)
})

test('a copied template can be published once its creator has changed what a text node is asked', async () => {
  const copy = async (shortId: string) => {
    const { data } = await client.ask<Publication>(`GET /api/community/v1/publications/${shortId}`)
    return client.ask<ApplicationDetail>(`POST /api/community/v1/publications/${data.id}/fork`, {})
  }
  expect((await copy('year3')).code).toBe(0)
  const { data: app } = await copy('moan4')
  const graph: SavedFlowGraph = JSON.parse(app.node ?? '')
  // Types that start with `20` are nodes that work and report; the inputs start with `10` and have
  // no room to follow.
  const work = graph.vertexes.filter(({ type }) => type.startsWith('20')).map(({ id }) => id)
  const tryAndPublish = async () => {
    const { data } = await save(app.id, graph)
    // Each vertex gets an answer, but `planFlow` looks up only those of the inputs, so the others
    // do no harm.
    const answers = Object.fromEntries(graph.vertexes.map(({ id }) => [id, 'the printer']))
    const { images } = await follow(await run({ appId: app.id, versionId: data.appVersionId }, answers), work)
    const body = { appId: app.id, imageId: images[0].id, themeColor: '101828', publishPost: false }
    return client.ask(`POST /api/resources/v2/applications/${app.id}/publish`, body)
  }
  expect((await tryAndPublish()).msg).toContain('still a copy')
  const prompt = graph.vertexes.find(({ llmInfo }) => llmInfo)?.llmInfo?.prompt
  // Changes the graph in place, so the next `tryAndPublish` saves the new wording. Without a
  // change, the app would still count as a copy.
  if (prompt) prompt.text = prompt.text.replace('Dry, kind', 'Loud')
  expect((await tryAndPublish()).code).toBe(0)
})
