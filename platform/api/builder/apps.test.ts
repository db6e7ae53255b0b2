/*
 * Drives the builder's endpoints over real requests against one platform that all the tests share,
 * so apps and pictures made by one test are still there for the next. One signed-in creator does
 * the making; others come in through clients of their own to see what they may reach. Every
 * picture takes the same path: a request answers with a trace id, the client listens for the
 * result, then joins the task room and takes the first image of the reply. Remixer keeps a copied
 * app and its parsed form between calls, so its methods build on each other: copy, edit, save,
 * try, publish.
 */
import sharp from 'sharp'
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { ApplicationDetail, Publication } from '#/foundation/api/records/apps'
import type { ListPage } from '#/foundation/api/records/common'
import type { FormItem } from '#/foundation/api/records/forms'
import type { SearchReply } from '#/foundation/api/records/posts'
import type { JobResult, ResultImage } from '#/foundation/api/records/tasks'
import type { Sketch } from '../../pictures/Sketch'
import { TestClient } from '../../serving/testClient'
import { type StartedPlatform, startPlatform } from '../../startPlatform'

let started: StartedPlatform
let client: TestClient
beforeAll(async () => {
  started = await startPlatform({ hasSimplePictures: true })
  client = new TestClient(started.url)
  await client.signIn('plus@example.com')
})
afterAll(async () => {
  client.close()
  await started.close()
})

/**
 * Just the text varies between two forms made here, so any difference in version between two saves
 * comes from that text or from the needTest flag.
 */
const createForm = (text: string) =>
  JSON.stringify([{ id: '1', type: 'description', isLock: false, title: 'Prompt', inputs: [], text }])

// A version may be edited freely until a picture is made with it. The saves before the first run
// keep one id; once a run has happened, a changed text that needs a test opens the next id, and
// pictures of the earlier version can no longer be published.
test('an app is made, tested, published and found; its version changes with its content only', async () => {
  const { data: app } = await client.ask<ApplicationDetail>('POST /api/resources/v1/applications', {
    type: 'form',
    version: 2,
  })
  const save = async (text: string, needTest: boolean) => {
    const body = { appId: app.id, name: 'Moon Postcards', form: createForm(text), needTest }
    return (await client.ask<{ appVersionId: string }>('PATCH /api/resources/v1/applications', body)).data
      .appVersionId
  }
  const runTest = async (versionId: string) => {
    const description = [{ id: '1', value: 'a moon' }]
    const body = { appId: app.id, versionId, newDag: true, cnet: [], description }
    const { data: traceId } = await client.ask<string>('POST /api/resources/v1/images/test', body)
    // Listening starts before the room is joined, so a result that comes at once is not missed.
    // The promise is awaited after joining; awaiting it here would hold back the join itself.
    const result = client.waitFor<JobResult>('generate_image')
    await client.joinRoom('task_base', traceId)
    return (await result).data.imageResp[0]
  }
  const publish = (imageId: string) =>
    client.ask<{ id: string }>(`POST /api/resources/v2/applications/${app.id}/publish`, {
      appId: app.id,
      imageId,
      themeColor: '101828',
      publishPost: false,
    })

  const version = await save('a moon', true)
  expect(await save('a large moon', true)).toBe(version)
  const oldWork = await runTest(version)
  // The text equals what was tested, so the version stays. The next save differs from it and asks
  // for a test, which is what opens a new one.
  expect(await save('a large moon', false)).toBe(version)
  const nextVersion = await save('a small moon', true)
  expect(nextVersion).not.toBe(version)
  expect((await publish(oldWork.id ?? '')).code).not.toBe(0)

  const work = await runTest(nextVersion)
  const published = await publish(work.id ?? '')
  const visitor = new TestClient(started.url)
  // This client has not signed in yet: a published app can be read by anybody through its short
  // id. The builder's own view of it stays closed even after signing in as somebody else.
  const found = await visitor.ask<Publication>(`GET /api/community/v1/publications/${app.shortId}`)
  expect(found.data).toMatchObject({ id: published.data.id, name: 'Moon Postcards', resource: { state: 10 } })
  await visitor.signIn('free@example.com')
  expect((await visitor.ask(`GET /api/resources/v1/applications/${app.id}`)).code).toBe(20003)
})

test('a save that builds on an older one is refused, and one that comes twice is one', async () => {
  const { data: app } = await client.ask<ApplicationDetail>('POST /api/resources/v1/applications', {
    type: 'form',
    version: 2,
  })
  // The revision serves as the name too, so the name read back at the end tells which save was the
  // last to count.
  const save = (revision: string, builtOn: string) =>
    client.ask('PATCH /api/resources/v1/applications', {
      ...{ appId: app.id, name: revision, form: createForm(revision), revision, builtOn },
    })
  // A new app has no revision yet, which counts as an empty one. Should the reply leave the field
  // out, '?' would match nothing and the save would be refused, so this line also checks that the
  // field is there.
  expect((await save('a', app.revision ?? '?')).code).toBe(0)
  // The same save again, still built on the empty revision: it passes because its own revision 'a'
  // is already the current one. The next save, 'b', is built on '' while 'a' is current, so
  // neither value matches, and the refusal names 'a' as the one to build on.
  expect((await save('a', '')).code).toBe(0)
  expect(await save('b', '')).toMatchObject({ code: 331020, data: { revision: 'a' } })
  expect((await save('b', 'a')).code).toBe(0)
  const { data } = await client.ask<ApplicationDetail>(`GET /api/resources/v1/applications/${app.id}`)
  expect(data).toMatchObject({ name: 'b', revision: 'b' })
})

// Each of these is valid JSON, so parsing alone would let it through. They fail when the items are
// read: an item that is null, a style without its details, and inputs that hold a number and a
// null.
test.each(['[null]', '[{"type":"style"}]', '[{"type":"description","text":"a","inputs":[3,null]}]'])(
  'a form that would break the lists is refused: %s',
  async form => {
    const create = { type: 'form', version: 2 }
    const { data: app } = await client.ask<ApplicationDetail>('POST /api/resources/v1/applications', create)
    const body = { appId: app.id, name: 'Odd', form, needTest: true }
    expect((await client.ask('PATCH /api/resources/v1/applications', body)).code).toBe(-2)
  },
)

/** Somebody who changes copies of others' apps. */
class Remixer {
  /**
   * Working copy of the form. Edits change its items in place and reach the platform with the next
   * save, which sends the whole form.
   */
  private form: FormItem[] = []
  /**
   * Filled by copy, which therefore has to come before every other method.
   */
  app!: ApplicationDetail

  constructor(
    private readonly person: TestClient,
    private readonly name = 'Starring Biscuit',
  ) {}

  /**
   * Copying takes the publication's id, which is looked up by short id first. The source is
   * returned so that a test can compare the copy with it.
   */
  async copy(shortId: string) {
    const source = await this.person.ask<Publication>(`GET /api/community/v1/publications/${shortId}`)
    const path = `POST /api/community/v1/publications/${source.data.id}/fork`
    this.app = (await this.person.ask<ApplicationDetail>(path, { source: 'mobile' })).data
    // An app without a form fails here at once, since an empty string is not valid JSON.
    this.form = JSON.parse(this.app.form ?? '')
    return source.data
  }

  /**
   * Returns the item itself, not a clone, so assigning to its fields edits the form. The cast
   * hides a missing item: the result is then undefined and the first assignment throws.
   */
  find<Type extends FormItem['type']>(type: Type) {
    return this.form.find(item => item.type === type) as Extract<FormItem, { type: Type }>
  }

  /**
   * Takes over the version id from the reply, because a changed form may have opened a new version
   * and a run with an outdated id is refused.
   */
  async save(needTest = true) {
    const body = { appId: this.app.id, name: this.name, form: JSON.stringify(this.form), needTest }
    const saved = await this.person.ask<{ appVersionId: string }>(
      'PATCH /api/resources/v1/applications',
      body,
    )
    this.app.versionId = saved.data.appVersionId
  }

  /**
   * Sends no answers of its own, so the run takes its text and pictures from the saved form.
   */
  async try(): Promise<ResultImage> {
    const body = {
      appId: this.app.id,
      versionId: this.app.versionId,
      newDag: true,
      cnet: [],
      description: [],
    }
    return waitForResult(this.person, 'POST /api/resources/v1/images/test', body)
  }

  /**
   * Gives back the whole reply instead of its data, so that refusals can be checked by code or
   * message. Fields in more come last and replace the ones before them.
   */
  publish({ id: imageId }: ResultImage, more = {}) {
    const body = { appId: this.app.id, imageId, themeColor: '101828', publishPost: false, ...more }
    return this.person.ask<{ id: string }>(`POST /api/resources/v2/applications/${this.app.id}/publish`, body)
  }
}

async function waitForResult(person: TestClient, address: string, body: object): Promise<ResultImage> {
  const { data: traceId } = await person.ask<string>(address, body)
  // One client may start several runs, so results with another trace id are passed over.
  const result = person.waitFor<JobResult>('generate_image', data => data.traceId === traceId)
  await person.joinRoom('task_base', traceId)
  return (await result).data.imageResp[0]
}

/**
 * Path and file name joined give the picture's address, which is how a run later lists it among
 * its inputs.
 */
const upload = async (person: TestClient, appId: string, colour: string) => {
  const form = new FormData()
  const photo = await sharp({ create: { width: 64, height: 64, channels: 3, background: colour } })
    .png()
    .toBuffer()
  form.append('files', new Blob([new Uint8Array(photo)], { type: 'image/png' }), 'photo.png')
  form.append('type', '101')
  form.append('appId', appId)
  const { data } = await person.ask<{ fileNames: string[]; path: string }>(
    'POST /api/common/v1/upload/images',
    form,
  )
  return data
}

test('an app is copied, changed, tried and published; others run it, and it outlives the original', async () => {
  const remixer = new Remixer(client)
  const source = await remixer.copy('paws5')
  expect(remixer.app).toMatchObject({ forkFromId: source.resource.id, name: '', pubInfo: null })

  await remixer.save()
  const copied = await remixer.try()
  // Saving under a new name is not enough to make the copy an app of its own; its content has to
  // differ from the source.
  expect((await remixer.publish(copied)).msg).toContain('still a copy')

  const { fileNames, path } = await upload(client, remixer.app.id, 'red')
  Object.assign(remixer.find('cnet'), { imgData: fileNames[0], path })
  remixer.find('description').text = 'Web comic panel, a terrier as the main character'
  await remixer.save()
  // The first try counted as a test, so the new text and picture opened another version. The
  // earlier image belongs to the version before and cannot be its cover.
  expect(remixer.app.versionId).not.toBe(copied.appVersionId)
  expect((await remixer.publish(copied)).msg).toContain('current version')
  const work = await remixer.try()
  // The platform was started with simple pictures, whose stored files carry the sketch they were
  // made from. That lets the test read the prompt and inputs without looking at pixels.
  const { sketch } = started.platform.files.find(
    `assets/images/app_${work.appId}/${work.appVersionId}/${work.image}`,
  ) as { sketch: Sketch }
  expect(sketch).toMatchObject({
    inputs: [`${path}${fileNames[0]}`],
    prompt: expect.stringContaining('terrier'),
  })
  const history = `GET /api/resources/v1/applications/${remixer.app.id}/temp-creations?lastValue=`
  const listWorks = async () =>
    (await client.ask<ListPage<ResultImage>>(history)).data.list.map(({ id }) => id)
  // Newest first, and across versions: the picture of the earlier version stays in the list.
  // Publishing must not take the cover out of it either.
  expect(await listWorks()).toEqual([work.id, copied.id])
  const { data: published } = await remixer.publish(work)
  expect(await listWorks()).toEqual([work.id, copied.id])

  // Its creator goes on; everybody else has what was published.
  remixer.find('description').text = 'Half a thought'
  await remixer.save()

  const visitor = new TestClient(started.url)
  await visitor.signIn('pro@example.com')
  const search = { query: 'Starring Biscuit', tabType: 2, sortType: 0 }
  const found = await visitor.ask<SearchReply>('POST /api/community/v2/search', search)
  const [app] = found.data.appInfo.list
  // The draft now says 'Half a thought', yet the search still gives the form with the terrier, as
  // it was published.
  expect(app).toMatchObject({ id: published.id, resource: { form: expect.stringContaining('terrier') } })
  const run = {
    appId: app.resource.id,
    versionId: app.resource.versionId,
    cnet: [],
    description: [],
    newDag: true,
  }
  const result = await waitForResult(visitor, 'POST /api/resources/v1/images/generate', run)
  expect(result).toMatchObject({ appId: app.resource.id, pubId: published.id })
  const again = await visitor.ask<Publication>(`GET /api/community/v1/publications/${app.id}`)
  // Just the visitor's run counts as a use; the creator's own tries do not.
  expect(again.data.useTotal).toBe(1)

  // A copy of the copy keeps the picture when the app before it goes.
  const next = new Remixer(visitor)
  // The copy has to be made before the deletion below. Fetching the picture afterwards proves that
  // its file was duplicated and not merely pointed to.
  await next.copy(app.resource.shortId)
  await client.ask(`POST /api/resources/v1/applications/${remixer.app.id}/unpublish-and-delete`)
  const { path: folder, imgData } = next.find('cnet')
  expect(folder).toContain(next.app.id)
  expect((await fetch(`${started.url}/${folder}${imgData}`)).status).toBe(200)
  visitor.close()
})

test('what must not be published stays a draft', async () => {
  const remixer = new Remixer(client, 'A terrorist attack')
  await remixer.copy('boat7')
  // A changed size keeps the publishing from being refused as a mere copy, so the refusal below is
  // about the name.
  remixer.find('size').sizeId = '1'
  await remixer.save()
  const work = await remixer.try()
  expect((await remixer.publish(work)).code).toBe(310202)
  const stranger = new TestClient(started.url)
  await stranger.signIn('free@example.com')
  const run = {
    appId: remixer.app.id,
    versionId: remixer.app.versionId,
    newDag: true,
    cnet: [],
    description: [],
  }
  // The two addresses refuse for different reasons: a test run asks for an app of one's own, a
  // normal run for a published one.
  expect((await stranger.ask('POST /api/resources/v1/images/test', run)).code).toBe(20003)
  expect((await stranger.ask('POST /api/resources/v1/images/generate', run)).code).toBe(324027)
  // A shared result says nothing of what its creator keeps private.
  const look = () => stranger.ask<ResultImage>(`GET /api/resources/v1/images/${work.id}`)
  const share = (person: TestClient) => person.ask(`PATCH /api/resources/v1/images/${work.id}/share`)
  // Before it is shared, a stranger can neither see the picture nor share it, and both answers
  // carry the same code.
  expect([(await look()).code, (await share(stranger)).code]).toEqual([333002, 333002])
  await share(client)
  const { data: seen } = await look()
  // The whole reply is searched as text, so the short id may not turn up in any field, however
  // deep.
  expect(JSON.stringify(seen)).not.toContain(remixer.app.shortId)
  const old = { ...run, versionId: '1' }
  expect((await client.ask('POST /api/resources/v1/images/test', old)).msg).toContain('changed meanwhile')
  // Five characters repeated 3000 times make an answer of 15,000.
  const long = { ...run, description: [{ id: '1', value: 'boat '.repeat(3000) }] }
  expect((await client.ask('POST /api/resources/v1/images/test', long)).msg).toContain('too long')
})

test.each([
  ['swaps faces', 'form', [{ id: '1', type: 'faceSwap', mediaPath: '', mediaData: '' }]],
  ['joins films', 'node', { vertexes: [{ id: '1', type: '2060', input: [], output: [] }], edges: [] }],
  [
    'makes six pictures',
    'node',
    { vertexes: Array(6).fill({ id: '1', type: '2010', input: [], output: [] }), edges: [] },
  ],
])('an app that %s is for some creators only', async (_, type, content) => {
  const editor = new TestClient(started.url)
  await editor.signIn('editor@example.com')
  // The content goes into the field named after the type, 'form' or 'node'. Both creators save the
  // same content, so the difference in code comes from their rights alone.
  const save = async (creator: TestClient) => {
    const { data: app } = await creator.ask<ApplicationDetail>('POST /api/resources/v1/applications', {
      type,
      version: 2,
    })
    const body = { appId: app.id, name: 'Six', [type]: JSON.stringify(content) }
    return (await creator.ask('PATCH /api/resources/v1/applications', body)).code
  }
  expect([await save(client), await save(editor)]).toEqual([500001, 0])
  editor.close()
})
