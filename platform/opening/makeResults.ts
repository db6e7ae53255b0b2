/*
 * Turns an app and a list of answers into the parameters of a run, into the wishes for a picture,
 * and finally into files of the world. Samples and posts both call fillIn first, hand its result
 * to readWishes and pass what comes out to placeResult. Nothing is drawn here: a file is stored as
 * the description of what it shows. Looking up an avatar may add one to the world on the way.
 */
import type { Id, Path } from '#/foundation/api/records/common'
import type { SizeId } from '#/foundation/api/records/forms'
import type { GenerateParams } from '#/foundation/api/records/runs'
import type { StoredApp } from '../keeping/Catalogue'
import { seedOf } from '../keeping/ids'
import { pickLook } from '../keeping/placeFiles'
import type { Sketch } from '../pictures/Sketch'
import { answerForm, answerGraph, readForm, readFormRun, SIZES } from '../runs/formAnswers'
import { placeAvatar } from './addPeople'
import type { Opening } from './Opening'

export function placeResult(
  opening: Opening,
  app: StoredApp,
  result: Omit<Sketch, 'width' | 'height'> & { image: string; cover?: string; size: SizeId; style: Id },
) {
  const { image, cover, size, style: styleId, ...scene } = result
  const folder = `assets/images/app_${app.id}/${app.versionId}/`
  // A cover marks the result as a film. Film and cover get the same seed and photo, so that they
  // match, and size and style play no part.
  if (cover) {
    // Only the first input is used, and without one the prompt is dropped as well.
    const [photo] = scene.inputs ?? []
    const film = { seed: scene.seed, ...(photo ? { photo, words: scene.prompt } : {}) }
    opening.place(`${folder}${image}`, { kind: 'clip', ...film })
    opening.place(`${folder}${cover}`, { kind: 'clipCover', ...film })
    return
  }
  // An unknown style isn't an error; the sketch just goes without a look.
  const style = opening.catalogue.styles.styles.find(({ id }) => id === styleId)
  const sketch = { ...scene, ...SIZES[size], ...(style ? pickLook(style) : {}) }
  opening.place(`${folder}${image}`, { kind: 'picture', sketch })
}

export function fillIn(opening: Opening, app: StoredApp, answers: string[], sizeId: SizeId) {
  const { photos, paths } = opening.catalogue.apps
  const findFile = (name: string) => {
    // Names that aren't photos are taken for clips, whose covers are the .jpg of the same name
    // among the clips.
    const isPhoto = Object.hasOwn(photos, name)
    const folder = isPhoto ? paths.photos : paths.clips
    const cover = { name: name.replace('.mp4', '.jpg'), folder }
    // A function, because finding an avatar may create it, which should happen only when an answer
    // asks for one.
    return { name, folder, cover, findAvatar: () => (isPhoto ? findAvatar(opening, app.userId, name) : '') }
  }
  const names = { appId: app.id, versionId: app.versionId }
  // Apps with a graph return here, without size or style.
  if (app.node) return { ...names, nodeParam: answerGraph(app.node, answers, findFile) }
  const items = typeof app.form === 'string' ? readForm(app.form) : (app.form ?? [])
  const style = items.find(item => item.type === 'style')
  // An empty selection falls back to the first style on offer.
  const styleId = style?.type === 'style' ? { styleId: style.selectId || style.ids[0] } : {}
  return { ...names, ...answerForm(items, answers, findFile), ...styleId, size: { sizeId } }
}

/** Samples and posts are made as a run is: from the same answers on the same road. */
export function readWishes(
  opening: Opening,
  app: StoredApp,
  param: object,
  answers: string[],
  describe: () => string,
): Pick<Sketch, 'prompt' | 'inputs' | 'swaps' | 'writing'> {
  const items = typeof app.form === 'string' ? readForm(app.form) : (app.form ?? [])
  // Without form items, as in an app that has just a graph, the answers themselves tell prompt and
  // inputs.
  if (!items.length) return { prompt: describe(), inputs: findInputs(opening, answers) }
  const wishes = readFormRun(app.id, items, param as GenerateParams)
  const { inputs, swaps, writing } = wishes
  // A form that yields neither inputs nor writing is described in words alone, and its swaps are
  // dropped.
  return inputs.length || writing ? { prompt: wishes.prompt, inputs, swaps, writing } : { prompt: describe() }
}

/**
 * Typed answers are skipped; a clip is represented by its cover, since a still picture is needed.
 */
function findInputs(opening: Opening, answers: string[]): Path[] {
  const { photos, clips, paths } = opening.catalogue.apps
  return answers.flatMap(answer => {
    if (Object.hasOwn(photos, answer)) return [`${paths.photos}${answer}`]
    return Object.hasOwn(clips, answer) ? [`${paths.clips}${answer.replace('.mp4', '.jpg')}`] : []
  })
}

/** Samples were made with the avatar of somebody who owns one with this photo, else with the creator's own. */
function findAvatar(opening: Opening, creatorId: Id, photo: string): Id {
  // Finds only avatars that are in the world already, so people have to be added before samples
  // for theirs to be used.
  const existing = Object.values(opening.world.avatars).find(avatar => avatar.originImage === photo)
  if (existing) return existing.id
  // A seed of 12345678 leaves 345678 and gives the id 96345678.
  const id = `96${seedOf(photo) % 1e6}`
  opening.world.avatars[id] = { id, originImage: photo, state: 1, taskId: '', userId: creatorId }
  placeAvatar(opening, id, photo)
  return id
}
