/*
 * Lists the films that can take a face, accepts users' own films, and starts the runs that put a
 * face in them. Registration first places the platform's films in files, since playFilm reads
 * their seeds back from there. Both kinds are looked up through find, which adds the viewer's own
 * counts. A run then goes by source: playFilm for the platform's films, playOwnFilm for an
 * uploaded one, and either result is handed to startTask.
 */
import type { Id, Path, TraceId } from '#/foundation/api/records/common'
import type { FaceSwapTemplate } from '#/foundation/api/records/files'
import { seedOf } from '../keeping/ids'
import type { Job, StoredContent, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { SIZES } from '../runs/formAnswers'
import { startTask } from '../runs/tasks'
import type { Api } from '../serving/Api'
import type { Call } from '../serving/Call'
import { CODE, Refusal } from '../serving/codes'
import { localName } from '../users/localName'
import { checkFreeRuns } from '../users/rights'

/** Films that take somebody's face, and what comes of them. */
const TEMPLATE_FOLDER = 'assets/template/video/rs/'
const BAD_VIDEO = 520000
/** Of all recorded films. */
const [WIDTH, HEIGHT] = [480, 640]
/** The film in which a photo itself comes to life. */
const LIVING_PHOTO = 351

type Caller = User | undefined

/** The films that everybody can put a face in, as this viewer has used them. */
export function listTemplates({ catalogue }: Platform, viewer: Caller, label = ''): FaceSwapTemplate[] {
  // The array returned is new on each call, so the list route may sort or reverse it without
  // touching the catalogue. useCount is the film's overall figure, while the two totals are this
  // viewer's.
  const { templates } = catalogue.templates
  return templates
    .filter(template => !label || template.label === label)
    .map(({ id, name, useTotal }) => ({
      id,
      name: localName(name),
      url: `${TEMPLATE_FOLDER}${id}.mp4`,
      coverUrl: `${TEMPLATE_FOLDER}${id}.jpg`,
      width: WIDTH,
      height: HEIGHT,
      useCount: useTotal,
      ...countUses(id, viewer),
      source: 0,
    }))
}

/**
 * Guests and films never used both give 0.
 */
const countUses = (id: Id, viewer: Caller) => ({
  generateTotal: viewer?.runs[id] ?? 0,
  downloadTotal: viewer?.downloads[id] ?? 0,
})

/** Films that take a face: those of the platform, and the users' own. */
export function answerTemplates({ open, post }: Api, platform: Platform) {
  const { world, files, catalogue } = platform

  // A world that was kept from before may lack some.
  for (const { id, seed } of catalogue.templates.templates) {
    files.place(`${TEMPLATE_FOLDER}${id}.mp4`, { kind: 'clip', seed })
    files.place(`${TEMPLATE_FOLDER}${id}.jpg`, { kind: 'clipCover', seed })
  }

  // Object.hasOwn matters because the id comes from the request and might be the name of something
  // inherited. A film of one's own is found by its owner only; for others the search goes on among
  // the platform's films. The counts are spread last, replacing the zeros stored at upload.
  function find(id: Id, viewer: Caller): FaceSwapTemplate | undefined {
    const own = Object.hasOwn(world.templates, id) ? world.templates[id] : undefined
    if (own && own.userId === viewer?.id) return { ...own, ...countUses(id, viewer) }
    return listTemplates(platform, viewer).find(template => template.id === id)
  }

  open.get('/api/resources/v1/template', call => {
    const templates = listTemplates(platform, call.user, call.text('labelId'))
    const sort = call.number('sortType')
    if (sort === 203) templates.sort((a, b) => b.useCount - a.useCount)
    // Reverses catalogue order. Sort types other than 203 and 1 leave that order as it is.
    if (sort === 1) templates.reverse()
    return call.page(templates, template => template, { size: 7 })
  })
  open.get('/api/resources/v1/template/batch', call =>
    call.texts('ids').flatMap(id => find(id, call.user) ?? []),
  )
  open.get('/api/resources/v1/template/:id', call => find(call.text('id'), call.user) ?? null)
  open.get('/api/resources/v1/templates', call => call.page([], row => row))

  post('/api/resources/v1/template/check', call => {
    // Must be built exactly as in keepVideo, which writes the entry. The user's id is part of it,
    // so one person's upload is never offered to another.
    const key = `${call.user.id} template ${call.text('md5')}`
    const known = Object.hasOwn(world.digests, key) ? world.digests[key] : undefined
    return known ? { url: `${known.path}${known.filename}` } : null
  })

  post('/api/resources/v1/template', async call => {
    const { user } = call
    // Made before the video is kept, because the file is named after it.
    const id = platform.createId()
    const url = await keepVideo(call, id)
    const coverUrl = call.text('coverUrl').replace(/^\/+/, '')
    // The size is measured on the cover, not on the video. If measuring fails, a standard size is
    // used and the upload still succeeds.
    const size = await files.measure(coverUrl).catch(() => SIZES[7])
    const template = {
      ...size,
      id,
      name: '',
      url,
      coverUrl,
      useCount: 0,
      generateTotal: 0,
      downloadTotal: 0,
      source: 1 as const,
      userId: user.id,
    }
    world.templates[id] = template
    return template
  })

  /** Films come from the sender or from our own network; nothing is fetched from elsewhere. */
  async function keepVideo(call: Call<User>, id: Id): Promise<Path> {
    const [file] = call.files
    if (!file) {
      const url = call.text('url').replace(/^\/+/, '')
      // Without a file, the url must lead to content that was stored as an upload; a platform
      // film, which is a clip, is refused.
      if (files.find(url)?.kind !== 'upload') throw new Refusal(BAD_VIDEO, 'This video cannot be used')
      return url
    }
    // An MP4 file carries "ftyp" in bytes 4 to 7, after a four-byte length. A file too short for
    // that gives a shorter text and is refused as well.
    if (file.bytes.subarray(4, 8).toString('latin1') !== 'ftyp')
      throw new Refusal(BAD_VIDEO, 'This video cannot be used')
    const filename = `${id}.mp4`
    await files.keepUpload(`${TEMPLATE_FOLDER}${filename}`, file.bytes, 'video/mp4')
    // Written only after the upload is kept, so the check route does not point to a film whose
    // storing failed.
    world.digests[`${call.user.id} template ${call.text('md5')}`] = { filename, path: TEMPLATE_FOLDER }
    return `${TEMPLATE_FOLDER}${filename}`
  }

  post('/api/resources/v1/template/generate', async (call): Promise<TraceId> => {
    const { user } = call
    const template = find(call.text('templateId'), user)
    if (!template) throw new Refusal(CODE.TEMPLATE_OFFLINE, 'This template is not available any more')
    checkFreeRuns(user, template.id)
    const images = call.records('images').map(({ imageUrl, path }) => ({ imageUrl, path }))
    // Only the first image supplies the face, though all are kept in param. With no image at all,
    // the request is refused below.
    const face = `${images[0]?.path ?? ''}${images[0]?.imageUrl ?? ''}`.replace(/^\/+/, '')
    if (!files.find(face)) throw new Refusal(CODE.BAD_PARAMETER, 'Please choose a face')
    const job = template.source === 0 ? playFilm(template.id, face) : await playOwnFilm(template, face)
    const traceId = startTask(platform, user, {
      type: 96,
      sourceType: 10,
      appId: '',
      appVersionId: '',
      creationInfo: `size:${template.width}*${template.height}`,
      param: { templateId: template.id, images },
      cost: 1,
      job: { ...job, folder: TEMPLATE_FOLDER, event: 'generate_image' },
    })
    // Counted after startTask has returned, so a refused run adds nothing. This is the number that
    // countUses shows as generateTotal.
    user.runs[template.id] = (user.runs[template.id] ?? 0) + 1
    return traceId
  })

  type Film = Pick<Job, 'prompt' | 'result'>

  function playFilm(id: Id, photo: Path): Film {
    const film = files.find(`${TEMPLATE_FOLDER}${id}.mp4`)
    const seed = film?.kind === 'clip' ? film.seed : 0
    return { prompt: '', result: { kind: 'clip', seed, photo, tune: seed } }
  }

  /** Of a user's own film only the first picture is looked at: the face goes there, and the picture comes to life. */
  async function playOwnFilm({ id, coverUrl, width, height }: FaceSwapTemplate, photo: Path): Promise<Film> {
    // The guess serves only when findFaces gives null or undefined. For a cover of 480 by 640 it
    // is a box at 168, 128 that is 144 wide and 172.8 high. An empty list stays empty and leads to
    // the failing run below.
    const boxes = (await files.findFaces(coverUrl)) ?? [
      [width * 0.35, height * 0.2, width * 0.3, width * 0.36],
    ]
    // Largest by area: 100 by 120 is 12000 and beats 80 by 140, which is 11200. With no boxes this
    // is undefined.
    const largest = boxes.toSorted((a, b) => b[2] * b[3] - a[2] * a[3]).at(0)
    const result = (still: Path): StoredContent => ({
      kind: 'clip',
      seed: LIVING_PHOTO,
      photo: still,
      tune: LIVING_PHOTO,
    })
    // A run whose words speak of failing fails, and is paid back.
    if (!largest) return { prompt: 'fails: nobody is in this film', result: result(coverUrl) }
    // Named after the film and the seed of the face's path, so the same face in the same film
    // leads to the same still.
    const still = `${TEMPLATE_FOLDER}${id}-${seedOf(photo)}.jpg`
    const swaps = [{ photo, box: largest }]
    files.place(still, {
      kind: 'picture',
      // A film stays a film, whatever it was filmed or drawn with.
      sketch: { seed: seedOf(still), prompt: '', width, height, inputs: [coverUrl], swaps, medium: 'photo' },
    })
    return { prompt: '', result: result(still) }
  }
}
