import type { Path } from '#/foundation/api/records/common'
import type { FormItem } from '#/foundation/api/records/forms'
import { leaveOutCamera } from '../clips/camera'
import { findClip } from '../clips/findClip'
import { FILM_SECONDS } from '../clips/shoot'
import { seedOf } from '../keeping/ids'
import type { App, StoredContent } from '../keeping/World'
import type { Platform } from '../Platform'
import type { RunWishes } from './formAnswers'
import { imagine, isFreeApp } from './imagine'

type Film = Extract<StoredContent, { kind: 'clip' | 'film' }>
type ItemOf<Type> = Extract<FormItem, { type: Type }>

/**
 * The film that a run of an app will give. Apps of the world have scenes of ours. In all others such a scene is played
 * if the creator took one as a model, or names one and gives somebody to play in it; else a picture is made as by any
 * other app, and moves.
 */
export function imagineFilm(
  platform: Platform,
  app: App,
  items: FormItem[],
  wishes: RunWishes,
  seed: number,
): Film {
  const find = <Type extends FormItem['type']>(type: Type) =>
    items.find((item): item is ItemOf<Type> => item.type === type)
  const { scene = '', moves = '' } = wishes.film ?? {}
  const action = platform.catalogue.styles.actions.find(({ id }) => id === find('action')?.selectId)
  const words = action?.prompt ?? moves
  const { selectId = '', useAi = false } = find('audio') ?? {}
  const tune = Number(selectId) || (useAi ? seedOf(words) : undefined)
  const music = tune ? { tune } : {}
  const [photo] = wishes.inputs.filter(path => platform.files.find(path))

  const model = find('animate') ?? find('faceSwap')
  const played = isFreeApp(platform, app.id)
    ? (findSeed(platform, `${model?.mediaPath}${model?.mediaData}`) ?? (photo ? findClip(words) : undefined))
    : (findSampleClip(platform, app) ?? seed)
  if (played !== undefined)
    return { kind: 'clip', seed: played, ...(photo ? { photo, words: wishes.prompt } : {}), ...music }

  const frame: Path = `assets/images/app_${app.id}/${app.versionId}/frame-${platform.createId()}.jpg`
  const shown = { ...wishes, prompt: photo ? scene : scene || leaveOutCamera(words) }
  const filled = model?.type === 'faceSwap' && photo ? { ...shown, ...putInto(model, photo) } : shown
  platform.files.place(frame, imagine(platform, app.id, filled, seed))
  return { kind: 'film', photo: frame, words, seconds: FILM_SECONDS, ...music }
}

/** Of somebody's own film only the first picture is looked at. */
function putInto({ imagePath, imageData }: ItemOf<'faceSwap'>, photo: Path): Partial<RunWishes> {
  return { inputs: [`${imagePath}${imageData}`], swaps: [{ photo }], styleId: '' }
}

/** An app of the world gives the film that it shows of itself, with whoever was given in it. */
function findSampleClip(platform: Platform, { id, samples: [sample] }: App): number | undefined {
  return sample && findSeed(platform, `assets/images/app_${id}/${sample.appVersionId}/${sample.image}`)
}

function findSeed({ files }: Platform, film: Path): number | undefined {
  const content = files.find(film)
  return content?.kind === 'clip' ? content.seed : undefined
}
