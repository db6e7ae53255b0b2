/*
 * Answers the studio's routes: one-step tools, drawn-over pictures, face masks, backgrounds,
 * galleries and digital avatars. A tool request picks its row in TOOLS, finds its pictures with
 * findSources, has createResult or createFilm describe the outcome, and passes that to startTask.
 * Outcomes are content records with a kind, such as a process applied to a path or a seeded clip,
 * not finished pixels. Masks and avatars are finished later through platform.later and announced
 * over the realtime channel under their task id.
 */
import { randomUUID } from 'node:crypto'
import type { Gallery } from '#/foundation/api/records/apps'
import type { Id, Path, TraceId } from '#/foundation/api/records/common'
import type { ToolBody, ToolName } from '#/foundation/api/records/runs'
import type { SourceType, TaskType } from '#/foundation/api/records/tasks'
import { seedOf } from '../keeping/ids'
import type { StoredContent, User } from '../keeping/World'
import type { Platform } from '../Platform'
import type { Process } from '../pictures/processPicture'
import { BACKGROUND_PLACES } from '../runs/backgroundPlaces'
import { SIZES } from '../runs/formAnswers'
import { isFilm } from '../runs/isFilm'
import { startTask } from '../runs/tasks'
import type { Api } from '../serving/Api'
import type { Call } from '../serving/Call'
import { CODE, Refusal } from '../serving/codes'
import { listPublicApps, showPublication } from '../show/showApp'
import { findOwnImage, folderOf, stillOf } from '../show/showImage'
import { listCreatorDays } from '../users/creatorDays'
import { localName } from '../users/localName'
import { checkMember } from '../users/rights'
import { listTemplates } from './templates'

const TOOL_FOLDER = 'assets/atomic_power/res/'
/** Its films take somebody's face. */
const FILM_GALLERY = '9602'
const ANNOTATION_SECONDS = 2
const AVATAR_SECONDS = 60
const FULL_HD = 3
/** What people ask for behind them looks filmed; free words may name any place. */
const SCENERY = { medium: 'photo', isFree: true }
/**
 * Ten values, 17 apart, from 100 to 253. Their number also limits how many faces go into a mask,
 * so that no box is left without a shade.
 */
const SHADES = [100, 117, 134, 151, 168, 185, 202, 219, 236, 253]

/** Films in which the photo itself moves, by their seeds. */
const [BREATHING, WINKING] = [5401, 351]
/**
 * Matches inside longer words and in either case, so "Winking" counts too.
 */
const WINKS = /wink|blink/i

/**
 * The Record type makes the compiler ask for a row whenever ToolName gains a name. A row without a
 * process is answered by createFilm, one with a process by createResult.
 */
const TOOLS: Record<ToolName, { type: TaskType; sourceType: SourceType; process?: Process }> = {
  SEGMENT: { type: 91, sourceType: 20, process: 'cutOut' },
  CHANGE_BACKGROUND_SEGMENT: { type: 97, sourceType: 71, process: 'cutOut' },
  CHANGE_BACKGROUND: { type: 92, sourceType: 70, process: 'background' },
  RECOLOR: { type: 94, sourceType: 30, process: 'recolour' },
  ENHANCE_RESOLUTION: { type: 95, sourceType: 40, process: 'clear' },
  SIMPLE_GENERATE_VIDEO: { type: 99, sourceType: 72 },
  VIDEO_ENHANCE_RESOLUTION: { type: 101, sourceType: 73 },
}

type Caller = User | undefined

/** The studio: one-step tools, backgrounds, galleries and digital avatars. */
export function answerStudio({ open, get, post, delete: remove }: Api, platform: Platform) {
  const { world, catalogue, files } = platform

  post('/api/resources/v1/images/atomic-power/generate', async (call): Promise<TraceId> => {
    const body = call.body as Partial<ToolBody>
    // The body is cast, not checked, so the name can be anything. Searching the entries matches
    // the table's own names only, where a plain index could also reach inherited ones such as
    // "constructor".
    const tool = Object.entries(TOOLS).find(([name]) => name === body.typeName)?.[1]
    if (!tool) throw new Refusal(CODE.BAD_PARAMETER, 'This tool does not exist')
    if (body.typeName === 'VIDEO_ENHANCE_RESOLUTION') checkMember(call.user)
    const sources = findSources(call)
    // findSources has sorted them: the first is worked on, the second, if there is one, serves as
    // the background. Others are not used.
    const [picture, scene] = sources
    if (!picture) throw new Refusal(CODE.BAD_PARAMETER, 'Please choose a picture')
    const prompt = call.text('refPrompt')
    // What a tool makes of a picture has its shape.
    const { width, height } = await files.measure(picture)
    // Counts towards the price of VIDEO_ENHANCE_RESOLUTION alone, which then costs 2; everything
    // else costs 1.
    const isSharpest = Number(call.record('videoSpecs').resolution) === FULL_HD
    const { typeName, imageId, imageParamList, refPrompt, refPromptWeight, audioDataType, videoSpecs } = body
    // Naming the fields keeps anything else in the body out of the stored param.
    const param = { typeName, imageId, imageParamList, refPrompt, refPromptWeight, audioDataType, videoSpecs }
    // For films the later spread replaces the imageParamList taken from the body. Its path is
    // empty because imageUrl already holds the whole path, and findSources joins the two when the
    // task is sent again.
    return startTask(platform, call.user, {
      type: tool.type,
      sourceType: tool.sourceType,
      appId: '',
      appVersionId: '',
      creationInfo: `size:${width}*${height}`,
      param: {
        ...param,
        // Whoever makes a film once more sees the picture that it was made from.
        ...(typeName === 'SIMPLE_GENERATE_VIDEO'
          ? { imageParamList: [{ imageUrl: picture, path: '' }] }
          : {}),
        ...(typeName === 'CHANGE_BACKGROUND' ? { changeBackgroundOrigin: picture } : {}),
      },
      cost: typeName === 'VIDEO_ENHANCE_RESOLUTION' && isSharpest ? 2 : 1,
      job: {
        prompt,
        result: tool.process ? createResult(tool.process, picture, scene, prompt) : createFilm(call, picture),
        folder: TOOL_FOLDER,
        event: 'generate_image',
      },
    })
  })

  /** The pictures that a tool works on, those in front first. */
  function findSources(call: Call<User>): Path[] {
    // A missing type counts as 1 and so comes before a background of type 2. Entries of equal type
    // keep the order in which they were sent.
    const named = call.records('imageParamList').toSorted((a, b) => Number(a.type ?? 1) - Number(b.type ?? 1))
    const paths = named.flatMap(({ imageUrl, path = '' }) => {
      // Results of tools name their whole path, uploads their folder.
      const places = [`${path}${imageUrl}`, `${path}`].map(place => place.replace(/^\/+/, ''))
      // The first place that exists wins. Folder "a/" with "b.jpg" is found as "a/b.jpg"; path
      // "a/b.jpg" with "b.jpg" first gives "a/b.jpgb.jpg", which is missing, and then the path
      // itself. An entry found in neither place is dropped.
      return places.find(place => files.find(place)) ?? []
    })
    const imageId = call.text('imageId')
    // The image id is used only when the request named no pictures at all. The still is taken,
    // since a tool needs a picture even if the image is a film.
    if (imageId && !named.length) paths.push(stillOf(findOwnImage(platform, imageId, call.user)))
    return paths
  }

  function createResult(process: Process, of: Path, scene: Path | undefined, prompt: string): StoredContent {
    if (process !== 'background') return { kind: 'processed', process, of }
    if (scene) return { kind: 'processed', process, of, background: scene }
    // No scene was chosen, so one is described from the prompt. The random name gives each run its
    // own file, while the seed depends on the words alone.
    const background = `assets/world/backgrounds/${randomUUID()}.jpg`
    files.place(background, {
      kind: 'picture',
      sketch: { seed: seedOf(prompt), prompt, ...SIZES[1], ...SCENERY },
    })
    return { kind: 'processed', process, of, background }
  }

  /** A picture that moves, or a film once more. */
  function createFilm(call: Call<User>, photo: Path): StoredContent {
    // Besides the photo, a film needs an imageId of the caller's, even when the photo itself came
    // from imageParamList.
    const image = findOwnImage(platform, call.text('imageId'), call.user)
    const film = files.find(`${folderOf(image)}${image.image}`)
    // If the image is already a film, its content is returned unchanged and photo, words and tune
    // play no part.
    if (film && isFilm(film)) return film
    const seed = WINKS.test(call.text('refPrompt')) ? WINKING : BREATHING
    // A missing or non-numeric selectId becomes NaN, and NaN or 0 becomes undefined, so the clip
    // then carries no tune field.
    const tune = Number(call.record('audioDataType').selectId) || undefined
    return { kind: 'clip', seed, photo, ...(tune ? { tune } : {}) }
  }

  post('/api/resources/v1/images/:id/composite-generate', async call => {
    const image = findOwnImage(platform, call.text('id'), call.user)
    const [file] = call.files
    const drawn = `assets/application/form/${platform.createId()}.png`
    // The upload is awaited before the task starts, because the task's result links to this path.
    // Without a file, the result links to the still of the original picture.
    if (file) await files.keepUpload(drawn, file.bytes, 'image/png')
    const { appId, appVersionId, creationInfo, param } = image
    // The new picture inherits app, version, size and settings from its source and costs nothing.
    // param is parsed because the image keeps it as JSON text.
    startTask(platform, call.user, {
      type: 16,
      sourceType: 60,
      appId,
      appVersionId,
      creationInfo,
      param: JSON.parse(param),
      cost: 0,
      job: {
        prompt: '',
        result: { kind: 'link', to: file ? drawn : stillOf(image) },
        folder: `assets/images/app_${appId}/${appVersionId}/`,
        event: 'generate_image',
        sourceImageId: image.id,
      },
    })
  })

  post('/api/resources/v1/images/annotate', call => {
    const path = `${call.text('path')}${call.text('imageUrl')}`.replace(/^\/+/, '')
    const content = files.find(path)
    if (!content) throw new Refusal(CODE.BAD_FILE, 'This picture does not exist')
    const taskId = randomUUID()
    world.jobs[taskId] = call.user.id
    // The request is answered with the task id straight away; the mask is made after the delay and
    // sent under the same id.
    platform.later(ANNOTATION_SECONDS, async () => {
      const { width, height } = await files.measure(path)
      // Without eyes, two faces are taken to be where they mostly are.
      const guessed = [0.2, 0.58].map(x => [width * x, height * 0.2, width * 0.2, height * 0.24])
      // Faces known from the sketch come first, then those that findFaces reports, then the guess.
      // An empty list is an answer and stays empty, since ?? moves on only from null or undefined.
      // In a picture of 1000 by 1000 the guess gives boxes 200 wide and 240 high, at 200 and 580
      // from the left.
      const drawn = content.kind === 'picture' ? content.sketch.faces : undefined
      const boxes = (drawn ?? (await files.findFaces(path)) ?? guessed).slice(0, SHADES.length)
      const name = `${taskId}.png`
      const folder = 'assets/application/form/'
      files.place(`${folder}${name}`, { kind: 'faceMask', width, height, boxes, shades: SHADES })
      // Without faces the message still goes out, with no images, so the client is not left
      // waiting.
      const found = boxes.length ? { path: folder, images: [name] } : { path: '', images: [] }
      platform.realtime.send('task_base', taskId, 'mask_image', found)
    })
    return { taskId }
  })

  open.get('/api/resources/v1/background/template/list', call => {
    const labels = catalogue.labels.labels.background ?? []
    const wanted = labels.filter(({ id }) => !call.has('labelId') || id === call.text('labelId'))
    const scenes = wanted.flatMap(({ id, name }) =>
      (BACKGROUND_PLACES[name] ?? []).map((prompt, index) => {
        // Path, seed and id all come from the label and the position: label 12 at index 3 has seed
        // 123 and id "123". The next request finds the same file and does not place it again.
        // Seeds stay distinct as long as no label has more than ten places.
        const image = `assets/world/backgrounds/${id}-${index}.jpg`
        const sketch = { seed: Number(id) * 10 + index, prompt, ...SIZES[2], medium: 'photo' }
        if (!files.find(image)) files.place(image, { kind: 'picture', sketch })
        return { id: `${id}${index}`, image }
      }),
    )
    return call.page(scenes, scene => scene)
  })

  // == galleries

  const pickApps = (shortIds: string[], viewer: Caller) => {
    const apps = listPublicApps(platform)
    // Keeps the order of the short ids, which is the gallery's own, and drops apps that are not
    // public now.
    const found = shortIds.flatMap(shortId => apps.find(app => app.shortId === shortId) ?? [])
    return found.map(app => showPublication(platform, app, viewer))
  }
  const countryList = [{ id: '0' }]

  open.get('/api/resources/v1/capability/collection/list', call => {
    const films = { id: FILM_GALLERY, name: 'Put your face in', type: 4 as const }
    // The face films are no topic list of the catalogue; they are put in front as a row with type
    // 4, which the mapper below tells apart.
    const rows = [films, ...catalogue.home.topicLists]
    return call.page(
      rows,
      (row): Gallery => {
        if (row.type === 4) {
          return {
            ...row,
            name: localName(row.name),
            countryList,
            resourceList: listTemplates(platform, call.user),
          }
        }
        // Compares the catalogue's name before localName changes it, so renaming that list there
        // would lose the category.
        const isFilms = row.name === 'It Moves' ? { capabilityCategoryType: 1 } : {}
        return {
          id: row.id,
          name: localName(row.name),
          type: 3,
          ...isFilms,
          countryList,
          resourceList: pickApps(row.apps, call.user),
        }
      },
      { size: 5 },
    )
  })
  open.get('/api/resources/v1/capability/collection/:id/app/list', call => {
    // An unknown id gets an empty list, not a refusal.
    const row = catalogue.home.topicLists.find(({ id }) => id === call.text('id'))
    return { list: pickApps(row?.apps ?? [], call.user), collectionName: localName(row?.name ?? '') }
  })
  open.get('/api/resources/v1/capability/collection/:id/template/list', call => {
    const isOurs = call.text('id') === FILM_GALLERY
    return {
      list: isOurs ? listTemplates(platform, call.user) : [],
      collectionName: isOurs ? localName('Put your face in') : '',
    }
  })
  get('/api/resources/v1/capability/collection/list/persona', call => {
    const persona = catalogue.chatbots.personas.find(({ id }) => id === call.text('personaId'))
    return call.page(
      persona?.collections ?? [],
      ({ id, name, apps }): Gallery => {
        return { id, name: localName(name), type: 5, countryList, resourceList: pickApps(apps, call.user) }
      },
      { size: 4 },
    )
  })

  get('/api/resources/v1/creator-center/stats', ({ user }) => ({ stats: listCreatorDays(platform, user) }))

  // == digital avatars

  const ownAvatars = (user: User) => Object.values(world.avatars).filter(({ userId }) => userId === user.id)
  // Searches the caller's avatars only, so somebody else's id gets the same refusal as one that
  // does not exist.
  const findAvatar = (call: Call<User>) => {
    const avatar = ownAvatars(call.user).find(({ id }) => id === call.text('id'))
    if (!avatar) throw new Refusal(CODE.NOT_YOURS, 'This avatar does not exist')
    return avatar
  }
  // The form is searched as text. The quotes around the id keep "12" from matching inside "123".
  const findAvatarApps = (id: Id) =>
    Object.values(world.apps).filter(app => app.digitalAvatarId === id || app.form?.includes(`"${id}"`))

  get('/api/resources/v1/digital_avatar', ({ user }) => ({ list: ownAvatars(user) }))
  get('/api/resources/v1/digital_avatar/:id/app-list', call => {
    return { list: findAvatarApps(findAvatar(call).id).map(({ id, name }) => ({ id, name })) }
  })
  remove('/api/resources/v1/digital_avatar/:id', call => {
    const { id } = findAvatar(call)
    // Checked before the deletion, so no app is left pointing at an avatar that is gone.
    if (findAvatarApps(id).length) throw new Refusal(CODE.REFUSED, 'An app still uses this avatar')
    delete world.avatars[id]
  })
  // Runs once, while the routes are registered: avatars that are in state 0 at that moment become
  // ready after AVATAR_SECONDS, counted from now and not from when they were made.
  for (const avatar of Object.values(world.avatars).filter(({ state }) => state === 0)) {
    platform.later(AVATAR_SECONDS, () => {
      avatar.state = 1
      const digitalAvatarResp = { state: 1, taskId: avatar.taskId }
      platform.realtime.send('task_base', avatar.taskId, 'task_digital_avatar', { digitalAvatarResp })
    })
  }
}
